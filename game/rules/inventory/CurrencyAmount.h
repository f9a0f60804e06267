/*
 * Pairs a currency with an amount, zero coins by default, and describes both for Boost.Describe.
 */
#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/inventory/CurrencyType.h"

namespace Tolvane {

// A price.
struct CurrencyAmount {
    CurrencyType currencyType = CurrencyType::Coins;
    int amount = 0;
    BOOST_DESCRIBE_CLASS(CurrencyAmount, (), (currencyType, amount), (), ())
};

}
