/*
 * Finds the data of an enemy, and with it his template, by the type of a placed entity. The fields
 * are described for reflection, as they have no setters.
 */
#pragma once

#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"
#include "game/level/data/PlacedObjects.h"

namespace Tolvane {

// A kind of enemy, as far as rooms need it.
class EnemyData {
public:
    // The type needs its namespace, because inside the class the method of the same name hides it.
    Tolvane::EnemyType EnemyType() const { return enemyType; }
    Engine::SceneObject* Template() const { return templateObject.Get(); }

private:
    Tolvane::EnemyType enemyType = Tolvane::EnemyType::Pistol;
    Engine::Ref<Engine::SceneObject> templateObject;
    BOOST_DESCRIBE_CLASS(EnemyData, (), (), (), (enemyType, templateObject))
};

// The roster of enemies.
class EnemiesDatabase : public Engine::SettingsAsset {
public:
    // The first entry of the type wins when there are several, and a type without an entry gives
    // null. The result points into the vector, so it holds only as long as the roster does not
    // change.
    EnemyData* GetEnemyDataForEntity(const EnemyEntityData& entity) {
        for (EnemyData& enemy : enemies)
            if (enemy.EnemyType() == entity.EnemyType) return &enemy;
        return nullptr;
    }

private:
    std::vector<EnemyData> enemies;
    BOOST_DESCRIBE_CLASS(EnemiesDatabase, (Engine::SettingsAsset), (), (), (enemies))
};

}
