/*
 * Names the two currencies and describes them for Boost.Describe.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

enum class CurrencyType { Coins = 0, Diamonds = 1 };
BOOST_DESCRIBE_ENUM(CurrencyType, Coins, Diamonds)

}
