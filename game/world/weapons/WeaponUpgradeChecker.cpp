/*
 * Finds the inventory item behind a weapon and decides whether it can be levelled up now. The
 * weapon comes from the settings or the HUD quick slots, FightValueHelper picks its item, and
 * CanUpgrade has the last word. Nothing is changed or kept here: an empty result means that there
 * is nothing to upgrade.
 */
#include "game/world/weapons/WeaponUpgradeChecker.h"

#include <algorithm>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/level/GameSettings.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

namespace {

constexpr int WeaponHudSlotCount = 4;

// Empty for a slot without a weapon that could be carried into a run.
const WeaponData* WeaponInQuickSlot(int slot) {
    const auto weapons = WeaponsController::Weapons();
    int index = WeaponsController::GetSelectableWeaponIndexForHudSlot(slot);
    // The index may be negative or lie past the roster, so both ends are checked before it is
    // used.
    return index >= 0 && index < static_cast<int>(weapons.size()) ? weapons[index].Get() : nullptr;
}

}

bool WeaponUpgradeChecker::IsMaxLevel(const ItemData& item) {
    return item.Level >= FightValueHelper::GetMaxLevel(item);
}

bool WeaponUpgradeChecker::HasEnoughMaterials(const ItemData& item) {
    std::vector<NeedItemEntry> materials = FightValueHelper::GetLevelUpMaterials(item);
    // all_of is true for an empty list, so without the first test an item with no listed materials
    // would count as paid for.
    return !materials.empty() && std::ranges::all_of(materials, [](const NeedItemEntry& need) {
        return InventoryFlowRuntime::Model().GetItemCount(need.ItemId) >= need.Count;
    });
}

ItemData* WeaponUpgradeChecker::TryPickUpgradeableItemForWeapon(const WeaponData* weapon) {
    ItemData* item = weapon ? FightValueHelper::TryPickInventoryItemForWeapon(*weapon) : nullptr;
    return item && CanUpgrade(*item) ? item : nullptr;
}

ItemData* WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon() {
    const GameSettings* settings = GameSettings::GetSettings();
    ItemData* first = TryPickUpgradeableItemForWeapon(settings ? settings->InitialEquippedWeapon() : nullptr);
    return first ? first : TryPickUpgradeableItemForWeapon(WeaponInQuickSlot(0));
}

ItemData* WeaponUpgradeChecker::TryPickHudEquippedUpgradeableWeaponPreferHighestLevel() {
    ItemData* best = nullptr;
    // Only a strictly higher level replaces the best so far. With levels 3, 5 and 5 in slots 0 to
    // 2, slot 1 wins.
    for (const WeaponData* weapon : WeaponsInQuickSlots())
        if (ItemData* item = TryPickUpgradeableItemForWeapon(weapon); item && (!best || item->Level > best->Level))
            best = item;
    return best;
}

std::vector<const WeaponData*> WeaponUpgradeChecker::WeaponsInQuickSlots() {
    std::vector<const WeaponData*> weapons;
    for (int slot = 0; slot < WeaponHudSlotCount; ++slot)
        if (const WeaponData* weapon = WeaponInQuickSlot(slot)) weapons.push_back(weapon);
    return weapons;
}

}
