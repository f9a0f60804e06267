#pragma once

#include "game/rules/weapons/WeaponUpgrade.h"

namespace Tolvane {

// A weapon's numbers as pages compare them. All are 0 for a stage or a row that isn't there.
struct WeaponBaseStats {
    DuoInt Damage;
    float CritRate = 0, CritDamageMultiplier = 0;
    int MaxAmmo = 0;
    float ReloadCooldown = 0, AttackRange = 0, FireRate = 0;
    float Accuracy = 0;  // 0 to 1
    int Power = 0;

    static WeaponBaseStats FromUpgrade(const WeaponUpgrade* upgrade);  // its accuracy comes from the spread alone
    static WeaponBaseStats FromRow(const WeaponStatsRow* row);
};

}
