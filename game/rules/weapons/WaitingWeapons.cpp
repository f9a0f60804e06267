/*
 * Measures how much fight power a backpack weapon would add to the bar, and picks the one that
 * adds most. TryPickBest asks PowerGainedWith about each wanted piece, which compares it with the
 * weapon that would make room.
 */
#include "game/rules/weapons/WaitingWeapons.h"

#include <algorithm>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

namespace {

float PowerThatGivesWayTo(int weapon) {
    int slot = WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(weapon);
    // Here the weapon isn't on the bar and no slot is free.
    if (slot < 0) return FightValueHelper::CalcWeakestPowerOnWeaponBar();
    // A slot without a usable weapon has nothing to lose, so the new piece counts in full.
    const WeaponData* former = WeaponQuickSlots::GetWeaponDataAtHudSlot(slot);
    return former && WeaponQuickSlots::HasUsableInventoryInstance(former)
               ? FightValueHelper::CalcWeaponFightValue(*former)
               : 0;
}

}

float WaitingWeapons::PowerGainedWith(const ItemData& piece) {
    const ItemTableRow* row = ItemTable::Get(piece.ItemId);
    if (piece.InstanceId == 0 || !ItemTable::IsWeaponBigType(row) || WeaponQuickSlots::IsCarried(piece)) return 0;
    int weapon = WeaponQuickSlots::GetWeaponIndex(WeaponQuickSlots::GetWeapon(row->WeaponId));
    if (weapon < 0) return 0;
    return std::max(FightValueHelper::CalcEquipFightValue(piece) - PowerThatGivesWayTo(weapon), 0.0f);
}

ItemData* WaitingWeapons::TryPickBest(bool (*isWanted)(const ItemData& piece)) {
    ItemData* best = nullptr;
    float most = 0;
    for (const auto& [key, piece] : InventoryFlowRuntime::Model().ItemMap()) {
        float gain = !isWanted || isWanted(*piece) ? PowerGainedWith(*piece) : 0;
        // A piece must gain more than 0 to be picked, and among equals the first one met stays.
        if (gain <= most) continue;
        best = piece.get();
        most = gain;
    }
    return best;
}

}
