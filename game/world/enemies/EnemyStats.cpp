/*
 * Fits an enemy's authored health, damage and healing to the hero, so that a fight lasts about as
 * many hits as planned. InitStatsRelation turns the authored numbers into counts of hits, and
 * SetCurrentCreatureStats turns those counts back into numbers for the present hero and gun. Until
 * the second has run, the getters return the authored values.
 */
#include "game/world/enemies/EnemyStats.h"

#include <algorithm>

#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Without what is behind the point.
int Whole(float value) { return Numbers::ToInteger(std::trunc(value)); }
DuoInt Whole(DuoFloat values) { return {Whole(values.firstValue), Whole(values.secondValue)}; }

// The range around its own middle, moved to another one.
DuoInt AroundMiddle(const DuoInt& range, float middle) {
    // A range of 8 to 12 has the middle 10; moved to 25 it becomes 20 to 30. A middle of 0 can't
    // be scaled and gives a default range.
    auto [low, high] = range.ToDuoFloat();
    auto ownMiddle = static_cast<float>(range.Lerp(0.5f));
    return ownMiddle > 0 ? Whole({middle * low / ownMiddle, middle * high / ownMiddle}) : DuoInt{};
}

}

void EnemyStats::InitStatsRelation(int baseCreatureHealth) {
    int middleDamage = damage.Lerp(0.5f);
    playerHpToEnemyDmg =
        middleDamage > 0 ? static_cast<float>(baseCreatureHealth) / static_cast<float>(middleDamage) : 0;
    // The roster may be set more than once, and old relations would pile up.
    enemyHpToCreatureDmgRelations.clear();
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
        const WeaponUpgrade* second = weapon->GetUpgrade(1);
        if (WeaponsController::IsSpecialHotkeyWeapon(weapon.Get()) || !second) continue;
        // Measured against the weapon's upgrade at index 1, with at least 1 as divisor: 60 hp
        // against 12 damage is 5 hits.
        float weaponDamage = static_cast<float>(std::max(second->Damage().Lerp(0.5f), 1));
        enemyHpToCreatureDmgRelations.push_back({weapon, hp / weaponDamage});
    }
}

void EnemyStats::SetCurrentCreatureStats(int characterHealth, int weaponDamage, const DifficultySettings& newDifficulty,
                                         std::string_view currentWeaponId) {
    difficulty = newDifficulty;
    auto health = static_cast<float>(characterHealth);
    // The authored healing is in percent: 20 for a hero with 150 health restores 30.
    float restoredHp = static_cast<float>(std::max(healForPlayer.Lerp(0.5f), 0)) / 100 * health;
    // Five hits from a gun of 20 make 100 hp. If the hero stood 10 hits and now has 150 health,
    // the middle of the damage becomes 15.
    scaled = {.hp = Whole(HitsStood(currentWeaponId) * static_cast<float>(weaponDamage)),
              .damage = AroundMiddle(damage, playerHpToEnemyDmg > 0 ? health / playerHpToEnemyDmg : 0),
              .hpForPlayer = AroundMiddle(healForPlayer, restoredHp)};
}

float EnemyStats::HitsStood(std::string_view weaponId) const {
    auto isIt = [=](const HpToWeaponRelation& relation) {
        return relation.weapon && relation.weapon->ID() == weaponId;
    };
    auto found = std::ranges::find_if(enemyHpToCreatureDmgRelations, isIt);
    // A weapon without a relation, such as a special hotkey one, borrows the first in the list.
    // With an empty list he stands one hit.
    if (found == enemyHpToCreatureDmgRelations.end()) found = enemyHpToCreatureDmgRelations.begin();
    return found == enemyHpToCreatureDmgRelations.end() ? 1 : found->enemyHpToCreatureDmg;
}

float EnemyStats::Hp() const { return scaled ? difficulty.healthMult * static_cast<float>(scaled->hp) : hp; }

DuoInt EnemyStats::Damage() const {
    // Difficulty is applied on reading, and the fraction is cut off: 15 at 1.5 gives 22. Hp keeps
    // its fraction.
    return scaled ? Whole(scaled->damage.ToDuoFloat() * difficulty.damageMult) : damage;
}

DuoInt EnemyStats::HpForPlayer() const {
    return scaled ? Whole(scaled->hpForPlayer.ToDuoFloat() * difficulty.restoredHpMult) : healForPlayer;
}

}
