/*
 * Decides whether an item can be raised a level now and picks the item that a hint should show.
 * The pickers turn a weapon into one inventory item through FightValueHelper and pass it on only
 * if CanUpgrade agrees. Weapons come from the initial weapon or from the quick slots, and nothing
 * here changes the inventory or the slots.
 */
#include "game/rules/weapons/WeaponUpgradeChecker.h"

#include <algorithm>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

namespace {

// Empty for a slot without a weapon that could be carried into a run.
const WeaponData* WeaponInQuickSlot(int slot) {
    // An unusable slot yields -1, which WeaponAt turns into null, so callers test only the
    // pointer.
    return WeaponQuickSlots::WeaponAt(WeaponQuickSlots::GetSelectableWeaponIndexForHudSlot(slot));
}

}

bool WeaponUpgradeChecker::IsMaxLevel(const ItemData& item) {
    return item.Level >= FightValueHelper::GetMaxLevel(item);
}

bool WeaponUpgradeChecker::HasEnoughMaterials(const ItemData& item) {
    std::vector<NeedItemEntry> materials = FightValueHelper::GetLevelUpMaterials(item);
    // all_of is true for an empty list, so the list is tested first: an item without listed
    // materials can't be raised.
    return !materials.empty() && std::ranges::all_of(materials, [](const NeedItemEntry& need) {
        return InventoryFlowRuntime::Model().GetItemCount(need.ItemId) >= need.Count;
    });
}

ItemData* WeaponUpgradeChecker::TryPickUpgradeableItemForWeapon(const WeaponData* weapon) {
    ItemData* item = weapon ? FightValueHelper::TryPickInventoryItemForWeapon(*weapon) : nullptr;
    // Just the one picked item is tested; when it can't be raised, no other piece of the same
    // weapon is tried.
    return item && CanUpgrade(*item) ? item : nullptr;
}

ItemData* WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon() {
    ItemData* first = TryPickUpgradeableItemForWeapon(WeaponQuickSlots::InitialWeapon());
    // Slot 0 also gets its turn when the initial weapon is owned but can't be raised now.
    return first ? first : TryPickUpgradeableItemForWeapon(WeaponInQuickSlot(0));
}

ItemData* WeaponUpgradeChecker::TryPickHudEquippedUpgradeableWeaponPreferHighestLevel() {
    ItemData* best = nullptr;
    // Strictly greater, so the earlier slot wins a tie: with levels 3, 5 and 5 in slots 0 to 2,
    // the item of slot 1 is returned.
    for (const WeaponData* weapon : WeaponsInQuickSlots())
        if (ItemData* item = TryPickUpgradeableItemForWeapon(weapon); item && (!best || item->Level > best->Level))
            best = item;
    return best;
}

// Unusable slots are skipped, so a position in the result isn't a slot number.
std::vector<const WeaponData*> WeaponUpgradeChecker::WeaponsInQuickSlots() {
    std::vector<const WeaponData*> weapons;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        if (const WeaponData* weapon = WeaponInQuickSlot(slot)) weapons.push_back(weapon);
    return weapons;
}

}
