#pragma once

#include <cstdint>
#include <optional>

namespace Tolvane {

class BaseEnemyBehavior;
class CharacterBehaviour;
class WeaponData;
class WeaponUpgrade;
struct WeaponStatsRow;

// What one hit of the hero does.
struct DamageSample {
    float damage = 0;
    bool attackMissed = false;
    bool isCriticalHit = false;
    std::int64_t damageRoundedWhole = 0;  // what the enemy loses and shows; 0 for a miss
};

// Draws the damage of every hit, from the tables, the weapon's own levels and bonuses, and what the hero wears.
class CombatDamageFormula {
public:
    // One draw for each bullet. Without a hero it is the weapon's middle damage, and nothing is drawn.
    static DamageSample SamplePlayerOutgoingDamage(const CharacterBehaviour* player, const WeaponData* weapon,
                                                   const WeaponUpgrade* upgrade);
    // Defence is taken off already. At least 1.
    static int SampleEnemyOutgoingDamage(const BaseEnemyBehavior* enemy, const CharacterBehaviour* defender);

    // Damage of the player's own piece of the weapon at its levels; empty when he has none or the tables lack it.
    static std::optional<double> TryComputeWeaponBaseDamage(const WeaponData* weapon);
    static float GetWeaponEquipLevelDamageMultiplier(const WeaponData* weapon);
    static float GetWeaponTableAccuracy(const WeaponStatsRow* statsRow, const WeaponUpgrade* upgrade);
    static int ResolveWeaponSmallType(const WeaponData* weapon);  // 0: unknown
};

}
