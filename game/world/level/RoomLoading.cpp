/*
 * Lays out a room of the current level and can start the run over from the first one. LoadRoom
 * sets the room data, places the hero, spawns items, enemies, chests and scenery, hands out
 * rewards and bakes the mesh. ReloadRoom clears the enemies and spawns those of the first room
 * again without a new bake. Both rely on currentLevelData and the reward lists being filled
 * before.
 */
#include "engine/core/Log.h"
#include "engine/render/bake/RoomTemplate.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/EnemyController.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// The rooms of a level: one of them is laid out at a time.

RoomData& LevelController::CurrentRoom() {
    return *currentLevelData->Rooms()[static_cast<std::size_t>(currentRoomIndex)];
}

// HandOutRewards reads currentRoomIndex and not this parameter, so both must already name the same
// room. The index is not checked against the number of rooms.
void LevelController::LoadRoom(int index) {
    std::shared_ptr<RoomData> room = currentLevelData->Rooms()[static_cast<std::size_t>(index)];
    ActiveRoom::SetRoomData(room);
    ActiveRoom::ResetRoomCombatForChest();
    Drop::OnRoomLoaded();
    if (backWallCollider) backWallCollider->SetLocalPosition(room->SpawnPoint());
    manualExitActivation = isExitEntered = false;
    SyncLevelStateModel();
    PrepareCharacter(*room, index == 0);

    LayOutRoom(*room);
    HandOutRewards();
    currentLevelData->OnLevelLoaded();
    currentLevelData->OnRoomEntered();
    // Baked after the scenery and chests have been placed; a hero who was put on the waiting list
    // in PrepareCharacter is told now.
    NavMeshController::RecalculateNavMesh();
    if (DoesNextRoomExist()) PrepareRoom(*currentLevelData->Rooms()[static_cast<std::size_t>(index) + 1]);
}

// Its scenery is put together while another room, or the menu, keeps the player busy.
void LevelController::PrepareRoom(const RoomData& room) {
    for (const CustomObjectData& object : room.RoomCustomObjects()) RoomTemplate::Prepare(object.TemplateName);
}

void LevelController::PrepareCharacter(const RoomData& room, bool isFirstRoom) {
    if (characterBehaviour) characterBehaviour->SetPosition(room.SpawnPoint());
    WeaponsController::ResetAllWeaponAmmo();
    if (characterBehaviour) characterBehaviour->Reload(isFirstRoom);
    WeaponsController::MagazinesFilled.Raise();
    SubscribeCharacter();
}

void LevelController::SubscribeCharacter() {
    // He is called at once if a mesh is ready, else after the next bake. The captured reference is
    // tested again because the call may come much later.
    NavMeshController::InvokeOrSubscribe([hero = characterBehaviour] {
        if (hero) hero->OnNavMeshUpdated();
    });
}

void LevelController::LayOutRoom(const RoomData& room) {
    for (const ItemEntityData& entity : room.ItemEntities()) SpawnItem(entity);
    SpawnEnemies(room);
    // A chest that is not inited, or whose type has no settings, is passed over.
    for (const ChestEntityData& entity : room.ChestEntities())
        if (const ChestData* chest = entity.IsInited ? levelSettings->GetChestData(entity.ChestType) : nullptr)
            ActiveRoom::SpawnChest(entity, *chest);
    for (const CustomObjectData& object : room.RoomCustomObjects()) ActiveRoom::SpawnCustomObject(object);
    if (const WorldData* world = currentLevelData->World())
        for (const CustomObjectData& object : world->WorldCustomObjects()) ActiveRoom::SpawnCustomObject(object);
}

void LevelController::SpawnItem(const ItemEntityData& entity) {
    LevelItem* item = activeWorldData ? activeWorldData->GetLevelItem(entity.Hash) : nullptr;
    // Rooms of the tower may borrow from other worlds.
    if (!item && TrialLevelFlowService::IsTowerRun())
        item = levelsDatabase->TryFindLevelItemInAnyWorld(entity.Hash).item;
    if (!item) return Log::Warning("[Content] no world has a level item {}", entity.Hash);
    // An item without a pool gets its world hook run first, before it is spawned.
    if (!item->Pool()) item->OnWorldLoaded();
    ActiveRoom::SpawnItem(*item, entity);
}

void LevelController::SpawnEnemies(const RoomData& room) {
    EnemiesDatabase* roster = EnemyController::Database();
    // Only the enemies are left out then; LayOutRoom goes on with the rest of the room.
    if (!roster) return Log::Error("[LevelController] there is no roster of enemies");
    for (const EnemyEntityData& entity : room.EnemyEntities())
        ActiveRoom::SpawnEnemy(roster->GetEnemyDataForEntity(entity), entity, false);
}

void LevelController::HandOutRewards() {
    // With two entries in a list, index 2 lies past its end and that room gets empty rewards.
    auto index = static_cast<std::size_t>(currentRoomIndex);
    ActiveRoom::InitDrop(
        index < roomRewards.size() ? roomRewards[index] : Rewards(),
        index < roomChestRewardsByRoom.size() ? roomChestRewardsByRoom[index] : std::vector<Rewards>());
}

void LevelController::ReloadRoom() {
    if (!isLevelLoaded) return;
    NavMeshController::ClearAgents();
    if (characterBehaviour) {
        characterBehaviour->Disable();
        characterBehaviour->Reload(true);
    }
    ActiveRoom::ClearEnemies();
    ActiveRoom::ResetRoomCombatForChest();
    Drop::OnRoomLoaded();
    isExitEntered = false;
    // Set before CurrentRoom and HandOutRewards, which both read it to find the room.
    currentRoomIndex = 0;
    SyncLevelStateModel();
    RoomReached.Raise(0);
    SpawnEnemies(CurrentRoom());
    HandOutRewards();
    currentLevelData->OnRoomEntered();
    if (!characterBehaviour) return;
    characterBehaviour->Object().SetActive(true);
    characterBehaviour->SetPosition(CurrentRoom().SpawnPoint());
    SubscribeCharacter();
}

}
