#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Asset.h"
#include "game/rules/campaign/PlacedObjects.h"

namespace Tolvane {

using namespace Engine;

class WorldData;

// How a room is laid out.
struct RoomSceneData {
    Vector3 spawnPoint;
    std::vector<ItemEntityData> itemEntities;
    std::vector<ChestEntityData> chestEntities;
    std::vector<CustomObjectData> roomCustomObjects;
};

// Who waits in a room.
struct RoomEncounterData {
    bool alertNearbyEnemiesOnDamage = false;  // a hit on one enemy wakes those near him
    float nearbyEnemyAlertDistance = 8;
    std::vector<EnemyEntityData> enemyEntities;

    bool HasEnemies() const { return !enemyEntities.empty(); }
};

// A layout and an encounter that several rooms may share, as the floors of the trial tower do. Both are read from a
// room's file in content/levels.
class RoomSceneTemplate : public Asset {
public:
    const RoomSceneData& Scene() const { return scene; }
    RoomSceneData scene;
};

class RoomEncounterTemplate : public Asset {
public:
    const RoomEncounterData& Encounter() const { return encounter; }
    const std::vector<EnemyEntityData>& EnemyEntities() const { return encounter.enemyEntities; }
    RoomEncounterData encounter;
};

// One room of a level: a layout and an encounter, its own ones or shared ones.
class RoomData {
public:
    static std::shared_ptr<RoomData> CreateWithTemplates(RoomSceneTemplate* sceneTemplate,
                                                         RoomEncounterTemplate* encounterTemplate);

    const RoomSceneData& Scene() const { return sceneTemplate ? sceneTemplate->Scene() : scene; }
    const RoomEncounterData& Encounter() const {
        return encounterTemplate ? encounterTemplate->Encounter() : encounter;
    }

    Vector3 SpawnPoint() const { return Scene().spawnPoint; }
    const std::vector<ItemEntityData>& ItemEntities() const { return Scene().itemEntities; }
    const std::vector<ChestEntityData>& ChestEntities() const { return Scene().chestEntities; }
    const std::vector<CustomObjectData>& RoomCustomObjects() const { return Scene().roomCustomObjects; }
    const std::vector<EnemyEntityData>& EnemyEntities() const { return Encounter().enemyEntities; }

    Ref<RoomSceneTemplate> sceneTemplate;
    Ref<RoomEncounterTemplate> encounterTemplate;
    RoomSceneData scene;
    RoomEncounterData encounter;
    bool isMissing = false;  // its file can't be read; a level with such a room isn't begun
};
// In a level's list of rooms: the name of the room's file.
bool ParseText(std::string_view name, std::shared_ptr<RoomData>& room);

}
