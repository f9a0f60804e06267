/*
 * Answers as a room without enemies or contents. Calls that set, spawn, activate or clear leave no
 * state behind, and the queries give fixed answers that agree with one another.
 */
#include "game/level/ActiveRoom.h"

namespace Tolvane {

void ActiveRoom::Init(Engine::SceneObject&) {}
void ActiveRoom::SetLevelData(int, int) {}
void ActiveRoom::SetLevelData(std::shared_ptr<Tolvane::LevelData>) {}
void ActiveRoom::SetRoomData(std::shared_ptr<Tolvane::RoomData>) {}
void ActiveRoom::SpawnItem(LevelItem&, const ItemEntityData&) {}
// Null whatever is passed in, so the result needs a check before use.
BaseEnemyBehavior* ActiveRoom::SpawnEnemy(EnemyData*, const EnemyEntityData&, bool) { return nullptr; }
void ActiveRoom::SpawnChest(const ChestEntityData&, const ChestData&) {}
void ActiveRoom::SpawnCustomObject(const CustomObjectData&) {}
void ActiveRoom::RegisterExitPoint(ExitPointBehaviour*) {}
void ActiveRoom::InitDrop(const std::vector<DropData>&, const std::vector<std::vector<DropData>>&) {}
void ActiveRoom::ActivateEnemies() {}
std::vector<BaseEnemyBehavior*> ActiveRoom::GetAliveEnemies() { return {}; }
// True fits the empty list from GetAliveEnemies: whoever waits for the room to be cleared can go
// on at once.
bool ActiveRoom::AreAllEnemiesDead() { return true; }
bool ActiveRoom::IsBossClearRequirementSatisfied() { return true; }
bool ActiveRoom::AreAllEnemiesDeadForChestPickup() { return true; }
// Null, as there is no enemy to choose.
BaseEnemyBehavior* ActiveRoom::GetEnemyForSpecialReward() { return nullptr; }
void ActiveRoom::RefreshChestPickupEffects() {}
void ActiveRoom::ResetRoomCombatForChest() {}
void ActiveRoom::ClearEnemies() {}
void ActiveRoom::Unload() {}

}
