#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/rules/campaign/EnemyType.h"
#include "game/world/enemies/EnemyStats.h"

namespace Tolvane {

using namespace Engine;

struct EnemyEntityData;

// An entry of the roster. Copies share their stats.
class EnemyData {
public:
    Tolvane::EnemyType EnemyType() const { return enemyType; }
    int ConfigId() const { return configId; }  // his row in the enemy table; 0: that of his kind
    SceneObject* Template() const { return templateObject.Get(); }
    const std::shared_ptr<EnemyStats>& Stats() const { return stats; }
    Sprite* Icon() const { return icon.Get(); }
    Color IconTint() const { return iconTint; }

private:
    Tolvane::EnemyType enemyType = Tolvane::EnemyType::Pistol;
    int configId = 0;
    Ref<SceneObject> templateObject;
    std::shared_ptr<EnemyStats> stats = std::make_shared<EnemyStats>();
    Ref<Sprite> icon;
    Color iconTint;
    BOOST_DESCRIBE_CLASS(EnemyData, (), (), (), (enemyType, configId, templateObject, stats, icon, iconTint))
};

// The roster of enemies. Rooms name an entry by its place, so new ones go to the end.
class EnemiesDatabase : public SettingsAsset {
public:
    const std::vector<EnemyData>& Enemies() const { return enemies; }
    int Count() const { return static_cast<int>(enemies.size()); }

    // Empty when there is no such entry.
    const EnemyData* GetEnemyDataByIndex(int index) const;
    // The first of that kind, or the very first one.
    const EnemyData* GetEnemyData(EnemyType type) const;
    // The one a room has placed. Its kind counts when the roster has changed since.
    const EnemyData* GetEnemyDataForEntity(const EnemyEntityData& entity) const;

    void InitStatsRelation(int baseCharacterHealth);
    void SetCurrentCharacterStats(int characterHealth, int weaponDamage, std::string_view currentWeaponId);

private:
    std::vector<EnemyData> enemies;
    BOOST_DESCRIBE_CLASS(EnemiesDatabase, (SettingsAsset), (), (), (enemies))
};

}
