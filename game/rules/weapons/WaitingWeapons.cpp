#include "game/rules/weapons/WaitingWeapons.h"

#include <algorithm>
#include <ranges>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

namespace {

float PowerThatGivesWayTo(int weapon) {
    auto powerOf = [](const WeaponData* carried) {
        return std::max(FightValueHelper::CalcWeaponFightValue(*carried), 0.0f);
    };
    int slot = WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(weapon);
    if (slot < 0) return std::ranges::min(WeaponUpgradeChecker::WeaponsInQuickSlots() | std::views::transform(powerOf));
    const WeaponData* former = WeaponQuickSlots::GetWeaponDataAtHudSlot(slot);
    return former && WeaponQuickSlots::HasUsableInventoryInstance(former) ? powerOf(former) : 0;
}

}

float WaitingWeapons::PowerGainedWith(const ItemData& piece) {
    const ItemTableRow* row = ItemTable::Get(piece.ItemId);
    if (piece.InstanceId == 0 || !ItemTable::IsWeaponBigType(row) || WeaponQuickSlots::IsCarried(piece)) return 0;
    int weapon = WeaponQuickSlots::GetWeaponIndex(WeaponQuickSlots::GetWeapon(row->WeaponId));
    if (weapon < 0) return 0;
    return std::max(FightValueHelper::CalcEquipFightValue(piece) - PowerThatGivesWayTo(weapon), 0.0f);
}

ItemData* WaitingWeapons::TryPickBest() {
    ItemData* best = nullptr;
    float most = 0;
    for (const auto& [key, piece] : InventoryFlowRuntime::Model().ItemMap())
        if (float gain = PowerGainedWith(*piece); gain > most) {
            best = piece.get();
            most = gain;
        }
    return best;
}

}
