#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Vector.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/world/level/loot/DropableItemSettings.h"

namespace Tolvane {

using namespace Engine;

class BaseDropBehavior;

// A kind of reward that chooses what lies in the room for it.
class IDropItem {
public:
    virtual ~IDropItem() = default;
    virtual DropableItemType DropItemType() const = 0;
    virtual void Init() {}                                               // it is registered
    virtual void Unload() {}                                             // and no longer needed
    virtual SceneObject* GetDropObject(const DropData& drop) const = 0;  // a template, or none
};

// Turns rewards into pickups that lie in the room, and looks after those that nobody takes.
class Drop {
public:
    using SpawnCallback = std::function<void(BaseDropBehavior&, DropFallingStyle)>;
    using UnpickedSummary = LevelRewardSessionService::UnpickedSummary;

    static void Init(DropableItemSettings* dropSettings);
    static void Unload();
    // A further kind of reward. Kinds that have a pickup already keep theirs.
    static void RegisterDropItem(std::unique_ptr<IDropItem> kind);

    // As many pickups as the reward deserves. Enemies and chests throw them:
    //     Drop::SpawnDropItem(reward, Object().Position(), false, &Drop::ThrowItem);
    static void SpawnDropItem(const DropData& dropData, Vector3 spawnPosition, bool isRewarded,
                              const SpawnCallback& spawnCallback);
    // Somewhere near, never behind a wall.
    static void ThrowItem(BaseDropBehavior& pickup, DropFallingStyle fallingStyle);
    static Vector3 SnapToGround(Vector3 point);
    static float GetPlayerGroundY();

    static const std::vector<Ref<BaseDropBehavior>>& ActiveObjects() { return activeObjects; }
    static void RemoveObject(BaseDropBehavior* pickup);

    // The hero leaves the room: what lies there is his, save what its template says must be touched.
    static void AutoCollect();
    // What still lies there is put down as left behind and cleared away.
    static void OnRoomLoaded() { AccumulateAndDestroyActiveDrops(); }
    static void OnLevelUnloading() { AccumulateAndDestroyActiveDrops(); }
    // The same without putting anything down: the run was given up.
    static void ClearAway();

private:
    static void CollectTouched();
    static void AccumulateAndDestroyActiveDrops();
    static void AddWhatLiesHere(UnpickedSummary& summary);
    static void SpawnCurrency(const DropData& dropData, Vector3 position, bool isRewarded,
                              const SpawnCallback& spawnCallback);
    static void SpawnTableItem(const DropData& dropData, Vector3 position, bool isRewarded,
                               const SpawnCallback& spawnCallback);
    static BaseDropBehavior* Spawn(const DropData& dropData, Vector3 position, float pickDelay, bool isRewarded);
    static SceneObject* TemplateFor(const DropData& dropData);
    static SceneObject* TemplateForItem(int itemId);
    static Vector3 FindLanding(Vector3 start, Vector3 target);
    static Vector3 StopAtWalls(Vector3 start, Vector3 target);

    static inline Ref<DropableItemSettings> settings;
    static inline std::vector<std::unique_ptr<IDropItem>> furtherKinds;
    static inline std::vector<Ref<BaseDropBehavior>> activeObjects;
};

}
