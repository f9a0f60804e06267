#pragma once

#include <memory>
#include <vector>

#include "game/rules/campaign/LevelData.h"

namespace Tolvane {

using namespace Engine;

class AbstractChestBehavior;
class BaseEnemyBehavior;
struct ChestData;
class EnemyData;
class ExitPointBehaviour;
class LevelItem;

// Everything that lies and lives in the room being played, and whether it is clear.
class ActiveRoom {
public:
    template <class T>
    using List = std::vector<Ref<T>>;

    static void Init(SceneObject& levelObject);
    static void SetLevelData(int currentWorldIndex, int currentLevelIndex);
    static void SetLevelData(std::shared_ptr<LevelData> levelData);
    static void SetRoomData(std::shared_ptr<RoomData> roomData);

    static Tolvane::RoomData* RoomData() { return roomData.get(); }
    static Tolvane::LevelData* LevelData() { return levelData.get(); }
    static int CurrentWorldIndex() { return currentWorldIndex; }  // as shown to the player, from 0
    static int CurrentLevelIndex() { return currentLevelIndex; }

    // In order of spawning. Entries read as empty when their object is gone.
    static const List<BaseEnemyBehavior>& Enemies() { return enemies; }  // dead ones too
    static const List<AbstractChestBehavior>& Chests() { return chests; }
    static const List<ExitPointBehaviour>& ExitPoints() { return exitPoints; }
    static const List<SceneObject>& CustomObjects() { return customObjects; }

    // Laying out
    static void SpawnItem(LevelItem& item, const ItemEntityData& entity);
    static BaseEnemyBehavior* SpawnEnemy(const EnemyData* enemyData, const EnemyEntityData& entity, bool isActive);
    static void SpawnChest(const ChestEntityData& entity, const ChestData& chestData);
    static void SpawnCustomObject(const CustomObjectData& object);
    static void RegisterExitPoint(ExitPointBehaviour* exit);
    // Hands the room's rewards to its enemies and chests.
    static void InitDrop(const std::vector<DropData>& enemyDrop, const std::vector<std::vector<DropData>>& chestDrops);
    // The fight begins.
    static void ActivateEnemies();

    // Questions
    static std::vector<BaseEnemyBehavior*> GetAliveEnemies();
    static bool AreAllEnemiesDead();
    static bool IsBossClearRequirementSatisfied();
    static bool AreAllEnemiesDeadForChestPickup();  // false until the fight has begun
    static bool IsFightWon();
    static BaseEnemyBehavior* GetEnemyForSpecialReward();

    static void RefreshChestPickupEffects();
    static void ResetRoomCombatForChest();
    // Whoever leaves while a lid still swings open gets what lies below it.
    static void EmptyOpenedChests();

    // Clearing away
    static void ClearEnemies();
    static void Unload();

private:
    static void GiveToEnemies(const DropData& drop, std::size_t turn);
    static void ConfigureNearbyEnemyAlert();
    static void AlertNearbyEnemies(const BaseEnemyBehavior& damaged, float distance);

    static inline Ref<SceneObject> levelObject;
    static inline std::shared_ptr<Tolvane::RoomData> roomData;
    static inline std::shared_ptr<Tolvane::LevelData> levelData;
    static inline List<SceneObject> activeObjects;
    static inline List<BaseEnemyBehavior> enemies;
    static inline List<AbstractChestBehavior> chests;
    static inline int currentLevelIndex = 0;
    static inline int currentWorldIndex = 0;
    static inline List<ExitPointBehaviour> exitPoints;
    static inline List<SceneObject> customObjects;
    static inline bool roomCombatStartedForChest = false;
};

}
