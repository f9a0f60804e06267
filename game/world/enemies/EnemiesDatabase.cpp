/*
 * Finds entries of the enemy roster by place, by kind or for an enemy placed in a room, and passes
 * the hero's numbers on to the stats of each entry. The lookups fall back on one another, from
 * place to kind to the first entry, so a null result from the last two means an empty roster.
 */
#include "game/world/enemies/EnemiesDatabase.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/core/Log.h"
#include "game/rules/campaign/PlacedObjects.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(EnemiesDatabase)

const EnemyData* EnemiesDatabase::GetEnemyDataByIndex(int index) const {
    return index >= 0 && index < Count() ? &enemies[static_cast<std::size_t>(index)] : nullptr;
}

const EnemyData* EnemiesDatabase::GetEnemyData(EnemyType type) const {
    auto found = std::ranges::find(enemies, type, &EnemyData::EnemyType);
    if (found != enemies.end()) return &*found;
    Log::Error("[Enemies Database] Enemy of type {} + is not found!", boost::describe::enum_to_string(type, "unknown"));
    return GetEnemyDataByIndex(0);
}

const EnemyData* EnemiesDatabase::GetEnemyDataForEntity(const EnemyEntityData& entity) const {
    const EnemyData* placed = GetEnemyDataByIndex(entity.DatabaseIndex);
    // The place counts only while the kind there still agrees. If entry 3 now holds another kind
    // than the entity names, the search by kind decides.
    if (placed && placed->EnemyType() == entity.EnemyType) return placed;
    if (placed)
        Log::Warning(
            "[Enemies Database] DatabaseIndex {} 指向 {}，与 entity.EnemyType {} 不符。已按 EnemyType "
            "兜底——可能是 EnemiesDatabase 重排过。",
            entity.DatabaseIndex, boost::describe::enum_to_string(placed->EnemyType(), "unknown"),
            boost::describe::enum_to_string(entity.EnemyType, "unknown"));
    // A place outside the roster comes here without the warning above.
    return GetEnemyData(entity.EnemyType);
}

void EnemiesDatabase::InitStatsRelation(int baseCharacterHealth) {
    for (const EnemyData& enemy : enemies) enemy.Stats()->InitStatsRelation(baseCharacterHealth);
}

void EnemiesDatabase::SetCurrentCharacterStats(int characterHealth, int weaponDamage,
                                               std::string_view currentWeaponId) {
    for (const EnemyData& enemy : enemies)
        enemy.Stats()->SetCurrentCreatureStats(characterHealth, weaponDamage, BalanceController::CurrentDifficulty(),
                                               currentWeaponId);
}

}
