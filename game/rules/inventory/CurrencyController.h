#pragma once

#include "game/rules/inventory/CurrencyAmount.h"

namespace Tolvane {

// Coins and diamonds: two piles of the inventory.
class CurrencyController {
public:
    static constexpr int CoinItemId = 10000001, DiamondItemId = 10000002;
    static int ItemIdOf(CurrencyType type) { return type == CurrencyType::Diamonds ? DiamondItemId : CoinItemId; }

    static int Get(CurrencyType type);
    static bool HasAmount(CurrencyType type, int amount) { return Get(type) >= amount; }
    static bool HasAmount(const CurrencyAmount& price) { return HasAmount(price.currencyType, price.amount); }
    // Amounts below 1 change nothing.
    static void Add(CurrencyType type, int amount);
    // Takes no more than there is: ask first.
    static void Substract(CurrencyType type, int amount);
    static void Substract(const CurrencyAmount& price) { Substract(price.currencyType, price.amount); }
};

}
