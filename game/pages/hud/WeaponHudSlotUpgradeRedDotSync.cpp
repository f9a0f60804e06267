/*
 * Keeps one red dot per quick slot in step with whether its weapon can be upgraded. After
 * EnsureSubscribed, changes of items, slots, selection or weapon level all lead to the same full
 * Refresh.
 */
#include "game/pages/hud/WeaponHudSlotUpgradeRedDotSync.h"

#include <utility>

#include "game/interface/framework/RedDotManager.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

namespace {

void RefreshAll() { WeaponHudSlotUpgradeRedDotSync::Refresh(InventoryFlowRuntime::Model()); }

}

void WeaponHudSlotUpgradeRedDotSync::EnsureSubscribed(InventoryFlowModel& model) {
    // Setting the flag while testing it keeps a second call from adding the handlers twice.
    if (std::exchange(isSubscribed, true)) return;
    model.ItemsChanged.Add(&RefreshAll);
    WeaponsController::HudSlotsChanged.Add(&RefreshAll);
    WeaponsController::NewWeaponSelected.Add(&RefreshAll);
    WeaponsController::WeaponUpgraded.Add(&RefreshAll);
}

void WeaponHudSlotUpgradeRedDotSync::Refresh(const InventoryFlowModel& model) {
    // The slots are read right below, so the weapons must be set up first.
    WeaponsController::EnsureWeaponsInitialized();
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        RedDotManager::SetRedDotCount(RedDotPath::WithNumber(RedDotPath::EquipSlot, slot), CanBeUpgraded(model, slot));
}

bool WeaponHudSlotUpgradeRedDotSync::CanBeUpgraded(const InventoryFlowModel& model, int hudSlot) {
    const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(hudSlot);
    // An empty slot or a weapon without a usable inventory item yields false, which becomes a
    // count of 0 and clears an old dot.
    if (!weapon || !WeaponsController::HasUsableInventoryInstance(weapon)) return false;
    const ItemData* item = model.GetItemData(weapon->InstanceId());
    return item && ItemTable::IsWeaponBigType(ItemTable::Get(item->ItemId)) && WeaponUpgradeChecker::CanUpgrade(*item);
}

}
