/*
 * Sets the red dots for gear and weapons that wait to replace what the hero uses. Once subscribed,
 * a change of items, worn gear or quick slots works both dots out anew from the whole inventory.
 */
#include "game/pages/lobby/BetterGearRedDotSync.h"

#include <algorithm>
#include <utility>

#include "game/interface/framework/RedDotManager.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WaitingWeapons.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

namespace {

void RefreshAll() { BetterGearRedDotSync::Refresh(InventoryFlowRuntime::Model()); }

}

void BetterGearRedDotSync::EnsureSubscribed(InventoryFlowModel& model) {
    // Later calls return here, so each handler is added once.
    if (std::exchange(isSubscribed, true)) return;
    model.ItemsChanged.Add(&RefreshAll);
    EquipmentWearSlots::Changed.Add(&RefreshAll);
    WeaponQuickSlots::HudSlotsChanged.Add(&RefreshAll);
}

void BetterGearRedDotSync::Refresh(const InventoryFlowModel& model) {
    bool isWaiting =
        std::ranges::any_of(model.ItemMap(), [](const auto& entry) { return IsBetterThanWorn(*entry.second); });
    // True and false become counts of 1 and 0, so the dot also goes out here.
    RedDotManager::SetRedDotCount(RedDotPath::BetterGear, isWaiting);
    RedDotManager::SetRedDotCount(RedDotPath::BetterWeapon, WaitingWeapons::TryPickBest() != nullptr);
}

bool BetterGearRedDotSync::IsBetterThanWorn(const ItemData& piece) {
    const ItemTableRow* row = ItemTable::Get(piece.ItemId);
    std::optional<int> slot = row ? EquipmentWearSlots::TryGetSlotIndex(row->SmallType) : std::nullopt;
    // Items without a table row or a wear slot for their type never light the gear dot.
    if (!slot) return false;
    const ItemData* worn = EquipmentWearSlots::TryGetEquippedItem(*slot);
    auto gain = &FightValueHelper::CalcWearFightPowerRatio;
    // Any fitting piece beats an empty slot. Otherwise the gain must be strictly greater, so an
    // equal piece, or the worn one itself, does not count.
    return !worn || gain(piece) > gain(*worn);
}

}
