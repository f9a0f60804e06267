#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/services/Duo.h"
#include "game/world/level/BalanceController.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

// What a kind of enemy can do. All enemies of one entry in the roster share it. Distances are metres, speeds metres a
// second.
class EnemyStats {
public:
    float hp = 60;
    float visionRange = 8, attackDistance = 6, fleeDistance = 0;
    DuoInt damage{10, 10};
    float aimDuration = 0.7f;
    float moveSpeed = 3, patrollingSpeed = 1.4f, angularSpeed = 360;
    float patrollingMutliplier = 0.5f;  // of the animation's speed, for those who walk
    float patrollingIdleDuration = 2;   // seconds at each point of the way
    float preferedDistanceToPlayer = 1;
    float healthAdd = 0;  // for each level above the first
    float eliteHealthMult = 2, eliteDamageMult = 1.4f;
    DuoInt healForPlayer;  // that he may leave behind, in percent of the hero's health
    float targetRingSize = 1;
    float hitTextOffsetY = 3.3f, hitTextOffsetForward = 0;

    // Scaled to the hero and his gun before each level, and to the difficulty.
    float Hp() const;
    DuoInt Damage() const;
    DuoInt HpForPlayer() const;

    // How the authored numbers relate to the hero without any upgrades, and to each weapon.
    void InitStatsRelation(int baseCreatureHealth);
    void SetCurrentCreatureStats(int characterHealth, int weaponDamage, const DifficultySettings& newDifficulty,
                                 std::string_view currentWeaponId);

private:
    struct HpToWeaponRelation {
        Ref<WeaponData> weapon;
        float enemyHpToCreatureDmg;  // hits of that weapon that he stands
    };
    float HitsStood(std::string_view weaponId) const;

    float playerHpToEnemyDmg = 0;  // hits of his that the hero stands
    std::vector<HpToWeaponRelation> enemyHpToCreatureDmgRelations;
    struct Scaled {
        int hp;
        DuoInt damage, hpForPlayer;
    };
    std::optional<Scaled> scaled;
    DifficultySettings difficulty;
    BOOST_DESCRIBE_CLASS(EnemyStats, (),
                         (hp, visionRange, attackDistance, fleeDistance, damage, aimDuration, moveSpeed,
                          patrollingSpeed, angularSpeed, patrollingMutliplier, patrollingIdleDuration,
                          preferedDistanceToPlayer, healthAdd, eliteHealthMult, eliteDamageMult, healForPlayer,
                          targetRingSize, hitTextOffsetY, hitTextOffsetForward),
                         (), ())
};

}
