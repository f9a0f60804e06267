/*
 * Recomputes the red dots for better gear and better weapons whenever items, worn gear or quick
 * slots change. The comparison of gear is left to EquipmentWearSlots and the choice of weapon to
 * WaitingWeapons.
 */
#include "game/pages/lobby/BetterItemsRedDotSync.h"

#include <algorithm>
#include <utility>

#include "game/interface/framework/RedDotManager.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/WaitingWeapons.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

namespace {

void RefreshAll() { BetterItemsRedDotSync::Refresh(InventoryFlowRuntime::Model()); }

}

void BetterItemsRedDotSync::EnsureSubscribed(InventoryFlowModel& model) {
    // The flag is set by the first call, so repeated calls add no second set of handlers.
    if (std::exchange(isSubscribed, true)) return;
    model.ItemsChanged.Add(&RefreshAll);
    EquipmentWearSlots::Changed.Add(&RefreshAll);
    WeaponQuickSlots::HudSlotsChanged.Add(&RefreshAll);
}

void BetterItemsRedDotSync::Refresh(const InventoryFlowModel& model) {
    // One better piece is enough, and the search stops there.
    bool isWaiting = std::ranges::any_of(
        model.ItemMap(), [](const auto& entry) { return EquipmentWearSlots::IsBetterThanWorn(*entry.second); });
    RedDotManager::SetRedDotCount(RedDotPath::BetterGear, isWaiting);
    RedDotManager::SetRedDotCount(RedDotPath::BetterWeapon, WaitingWeapons::TryPickBest() != nullptr);
}

}
