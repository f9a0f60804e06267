#pragma once

#include <functional>
#include <vector>

#include "engine/core/Vector.h"
#include "game/level/loot/LevelRewardSessionService.h"

namespace Tolvane {

class BaseDropBehavior;
class DropableItemSettings;

// Turns rewards into pickups that lie in the room, and looks after those that nobody takes.
class Drop {
public:
    using SpawnCallback = std::function<void(BaseDropBehavior&, DropFallingStyle)>;

    static void Init(DropableItemSettings* dropSettings);
    static void Unload();

    // As many pickups as the reward deserves. Enemies and chests throw them:
    //     Drop::SpawnDropItem(reward, Object().Position(), false, &Drop::ThrowItem);
    static void SpawnDropItem(const DropData& dropData, Engine::Vector3 spawnPosition, bool isRewarded,
                              const SpawnCallback& spawnCallback);
    static void ThrowItem(BaseDropBehavior& pickup, DropFallingStyle fallingStyle);

    static const std::vector<Engine::Ref<BaseDropBehavior>>& ActiveObjects() { return activeObjects; }
    static void RemoveObject(BaseDropBehavior* pickup);
    static float GetPlayerGroundY();

    // The hero leaves a room: what lies there is his, save what its template says must be touched.
    static void AutoCollect();
    static void OnRoomLoaded();
    static void OnLevelUnloading();

    static LevelRewardSessionService::UnpickedSummary GetUnpickedSummary();
    static void ResetUnpickedAccumulation();

private:
    static inline std::vector<Engine::Ref<BaseDropBehavior>> activeObjects;
};

}
