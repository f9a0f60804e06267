/*
 * Sets the red dot of each weapon slot to 1 when the weapon in it can be upgraded and to 0
 * otherwise. Once subscribed, it goes through all slots again whenever items change, a weapon is
 * selected or one is upgraded.
 */
#include "game/ui/framework/WeaponHudSlotUpgradeRedDotSync.h"

#include <utility>

#include "game/inventory/InventoryFlowRuntime.h"
#include "game/inventory/WeaponUpgradeChecker.h"
#include "game/ui/framework/RedDotManager.h"
#include "game/weapons/WeaponsController.h"

namespace Tolvane {

namespace {

// Takes no arguments, as the events want it, and so fetches the model anew on each call.
void RefreshAll() { WeaponHudSlotUpgradeRedDotSync::Refresh(InventoryFlowRuntime::Model()); }

}

void WeaponHudSlotUpgradeRedDotSync::EnsureSubscribed(InventoryFlowModel& model) {
    // The exchange sets the flag and gives its old value, so a second call adds no handlers, even
    // for another model.
    if (std::exchange(isSubscribed, true)) return;
    model.ItemsChanged.Add(&RefreshAll);
    WeaponsController::NewWeaponSelected.Add(&RefreshAll);
    WeaponsController::WeaponUpgraded.Add(&RefreshAll);
}

void WeaponHudSlotUpgradeRedDotSync::Refresh(const InventoryFlowModel& model) {
    WeaponsController::EnsureWeaponsInitialized();
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        RedDotManager::SetRedDotCount(RedDotPath::WithNumber(RedDotPath::EquipSlot, slot), CanBeUpgraded(model, slot));
}

bool WeaponHudSlotUpgradeRedDotSync::CanBeUpgraded(const InventoryFlowModel& model, int hudSlot) {
    const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(hudSlot);
    // An empty slot must drop out here, before the instance id is read from the weapon.
    if (!weapon || !WeaponsController::HasUsableInventoryInstance(weapon)) return false;
    const ItemData* item = model.GetItemData(weapon->InstanceId());
    return item && ItemTable::IsWeaponBigType(ItemTable::Get(item->ItemId)) && WeaponUpgradeChecker::CanUpgrade(*item);
}

}
