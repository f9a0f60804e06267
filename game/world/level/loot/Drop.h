#pragma once

#include <functional>
#include <vector>

#include "engine/core/Vector.h"
#include "game/rules/campaign/LevelRewardSessionService.h"

namespace Engine {
class SceneObject;
}

namespace Tolvane {

class BaseDropBehavior;
class DropableItemSettings;

// Turns rewards into pickups that lie in the room, and looks after those that nobody takes.
class Drop {
public:
    using SpawnCallback = std::function<void(BaseDropBehavior&, DropFallingStyle)>;
    using UnpickedSummary = LevelRewardSessionService::UnpickedSummary;

    static void Init(DropableItemSettings* dropSettings);
    static void Unload();

    // As many pickups as the reward deserves. Enemies and chests throw them:
    //     Drop::SpawnDropItem(reward, Object().Position(), false, &Drop::ThrowItem);
    static void SpawnDropItem(const DropData& dropData, Engine::Vector3 spawnPosition, bool isRewarded,
                              const SpawnCallback& spawnCallback);
    // Somewhere near, never behind a wall.
    static void ThrowItem(BaseDropBehavior& pickup, DropFallingStyle fallingStyle);
    static Engine::Vector3 SnapToGround(Engine::Vector3 point);
    static float GetPlayerGroundY();

    static const std::vector<Engine::Ref<BaseDropBehavior>>& ActiveObjects() { return activeObjects; }
    static void RemoveObject(BaseDropBehavior* pickup);

    // The hero leaves the room: what lies there is his, save what its template says must be touched.
    static void AutoCollect();
    // What still lies there is put down as left behind and cleared away.
    static void OnRoomLoaded() { AccumulateAndDestroyActiveDrops(); }
    static void OnLevelUnloading() { AccumulateAndDestroyActiveDrops(); }
    // The same without putting anything down: the run was given up.
    static void ClearAway();

private:
    static void AccumulateAndDestroyActiveDrops();
    static void AddWhatLiesHere(UnpickedSummary& summary);
    static void SpawnCurrency(const DropData& dropData, Engine::Vector3 position, bool isRewarded,
                              const SpawnCallback& spawnCallback);
    static void SpawnTableItem(const DropData& dropData, Engine::Vector3 position, bool isRewarded,
                               const SpawnCallback& spawnCallback);
    static BaseDropBehavior* Spawn(const DropData& dropData, Engine::Vector3 position, float pickDelay,
                                   bool isRewarded);
    static Engine::SceneObject* TemplateFor(const DropData& dropData);
    static Engine::SceneObject* TemplateForItem(int itemId);
    static Engine::Vector3 FindLanding(Engine::Vector3 start, Engine::Vector3 target);
    static Engine::Vector3 StopAtWalls(Engine::Vector3 start, Engine::Vector3 target);

    static inline Engine::Ref<DropableItemSettings> settings;
    static inline std::vector<Engine::Ref<BaseDropBehavior>> activeObjects;
};

}
