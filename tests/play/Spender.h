#pragma once

#include <vector>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/shop/ShopItemConfigTable.h"
#include "game/rules/workshop/WorkshopBench.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

// Looks after his things between two levels, as people do who spend what they earn: takes rewards, opens parcels, keeps
// the best gun of each family and gives it all its parts, makes gear and wears the best, and buys parcels for the coins
// that are left. Watches no advertisement and keeps his diamonds for a wish.
class Spender {
public:
    static void LookAfterThings(bool isLeaving);
    // Once in every cycle of the shop: the gift, and what he can easily pay for in coins.
    static void VisitShop();

private:
    static void TakeRewards();
    static void OpenParcels(bool isLeaving);
    static bool CanEasilyPay(ItemAmount price, int saved = 0);
    static void BuyParcels();

    using Weapons = std::vector<ItemData*>;
    static void ChooseWeapons();
    static void Raise(ItemData& weapon);
    static double Strength(const ItemData& weapon, int atLevel);  // damage in a second
    // What it would be after taking the others apart for it.
    static double Promise(const ItemData& weapon, const Weapons& family);
    static void Carry(const Weapons& weapons);
    static void TakeApart(const Weapons& weapons);

    static void MakeGear();
    static void MergeGear();
    static void WearTheBest();
    static bool Make(const WorkShopFunctionRow& recipe);
    // False when something is missing. When it is only the coins, he saves them.
    static bool Settle(const WorkShopFunctionRow& recipe, const WorkshopBench& bench);
    static bool HasRoomForGear();
    static inline int savedForGear = 0;
};

}
