/*
 * Brings a weapon's stage and a row of the stats table into the same shape. The values are listed
 * by position, so their order must follow the fields of WeaponBaseStats.
 */
#include "game/rules/weapons/WeaponBaseStats.h"

#include "game/rules/tables/WeaponStatsTable.h"

namespace Tolvane {

using namespace Engine;

WeaponBaseStats WeaponBaseStats::FromUpgrade(const WeaponUpgrade* upgrade) {
    if (!upgrade) return {};
    // RangeRadius fills AttackRange, and a spread of 9 becomes an accuracy of 1 - 9 / 45 = 0.8.
    return {upgrade->Damage(),
            upgrade->CritRate(),
            upgrade->CritDamageMultiplier(),
            upgrade->MaxAmmo(),
            upgrade->ReloadCooldown(),
            upgrade->RangeRadius(),
            upgrade->FireRate(),
            Clamp01(1 - upgrade->Spread() / 45),
            upgrade->Power()};
}

WeaponBaseStats WeaponBaseStats::FromRow(const WeaponStatsRow* row) {
    if (!row) return {};
    return {row->Damage,      row->CritRate, row->CritDamageMultiplier, row->MaxAmmo, row->ReloadCooldown,
            row->AttackRange, row->FireRate, row->Accuracy(),           row->Power};
}

}
