#pragma once

#include <vector>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

// Looks after his things between two levels, as people do who spend what they earn: takes rewards, opens parcels, keeps
// the best gun of each family and gives it all its parts, makes gear and wears the best. Watches no advertisement and
// keeps his diamonds for a wish.
class Spender {
public:
    static void LookAfterThings(bool isLeaving);
    // Once in every cycle of the shop: the gift, and what he can easily pay for in coins.
    static void VisitShop();

private:
    static void TakeRewards();
    static void OpenParcels(bool isLeaving);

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
};

}
