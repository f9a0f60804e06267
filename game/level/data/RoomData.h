#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Asset.h"
#include "game/level/data/PlacedObjects.h"

namespace Tolvane {

class WorldData;

// How a room is laid out.
struct RoomSceneData {
    Engine::Vector3 spawnPoint;
    std::vector<ItemEntityData> itemEntities;
    std::vector<ChestEntityData> chestEntities;
    std::vector<CustomObjectData> roomCustomObjects;

    bool HasAnySceneContent() const;
    BOOST_DESCRIBE_CLASS(RoomSceneData, (), (spawnPoint, itemEntities, chestEntities, roomCustomObjects), (), ())
};

// Who waits in a room.
struct RoomEncounterData {
    bool alertNearbyEnemiesOnDamage = false;  // a hit on one enemy wakes those near him
    float nearbyEnemyAlertDistance = 8;
    std::vector<EnemyEntityData> enemyEntities;

    bool HasEnemies() const { return !enemyEntities.empty(); }
    BOOST_DESCRIBE_CLASS(RoomEncounterData, (), (alertNearbyEnemiesOnDamage, nearbyEnemyAlertDistance, enemyEntities), (),
                         ())
};

// A layout and an encounter that several rooms may share, such as the floors of the trial tower.
class RoomSceneTemplate : public Engine::SettingsAsset {
public:
    const RoomSceneData& Scene() const { return scene; }
    RoomSceneData scene;
    BOOST_DESCRIBE_CLASS(RoomSceneTemplate, (Engine::SettingsAsset), (scene), (), ())
};

class RoomEncounterTemplate : public Engine::SettingsAsset {
public:
    const RoomEncounterData& Encounter() const { return encounter; }
    const std::vector<EnemyEntityData>& EnemyEntities() const { return encounter.enemyEntities; }
    RoomEncounterData encounter;
    BOOST_DESCRIBE_CLASS(RoomEncounterTemplate, (Engine::SettingsAsset), (encounter), (), ())
};

// One room of a level: a layout and an encounter, its own ones or shared ones.
class RoomData {
public:
    static std::shared_ptr<RoomData> CreateWithTemplates(RoomSceneTemplate* sceneTemplate,
                                                         RoomEncounterTemplate* encounterTemplate);

    const RoomSceneData& Scene() const { return sceneTemplate ? sceneTemplate->Scene() : scene; }
    const RoomEncounterData& Encounter() const { return encounterTemplate ? encounterTemplate->Encounter() : encounter; }

    Engine::Vector3 SpawnPoint() const { return Scene().spawnPoint; }
    const std::vector<ItemEntityData>& ItemEntities() const { return Scene().itemEntities; }
    const std::vector<ChestEntityData>& ChestEntities() const { return Scene().chestEntities; }
    const std::vector<CustomObjectData>& RoomCustomObjects() const { return Scene().roomCustomObjects; }
    const std::vector<EnemyEntityData>& EnemyEntities() const { return Encounter().enemyEntities; }

    Engine::Ref<RoomSceneTemplate> sceneTemplate;
    Engine::Ref<RoomEncounterTemplate> encounterTemplate;
    RoomSceneData scene;
    RoomEncounterData encounter;
    BOOST_DESCRIBE_CLASS(RoomData, (), (sceneTemplate, encounterTemplate, scene, encounter), (), ())
};

}
