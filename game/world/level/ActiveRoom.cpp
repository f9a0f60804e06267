/*
 * Keeps what stands in the current room: pooled items, chests, enemies, exits and custom objects.
 * It lays them out, shares the drops among them, starts the fight and clears everything away.
 * Enemies and chests must be spawned before InitDrop, which hands drops to those in the lists.
 * ActivateEnemies then marks the fight as begun, and the chest checks rely on that mark. Handles
 * may go null when an object is destroyed, so the code of the fight tests them.
 */
#include "game/world/level/ActiveRoom.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "game/rules/campaign/ChestData.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/campaign/WorldData.h"
#include "game/services/ParticlesController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/InGameChestBehavior.h"
#include "game/world/signs/IdleTalkRuntimeService.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A new object of the room, in its place from the start.
template <class Entity>
SceneObject& Put(const SceneObject& original, const Entity& entity, SceneObject* parent) {
    SceneObject& object = Clone(original, entity.Position, entity.Rotation, parent);
    // Multiplies the template's own scale: 2 in the template and 1.5 in the data make 3. SpawnItem
    // sets the scale outright instead, as a pooled object may still have that of its last use.
    object.SetLocalScale(object.LocalScale() * entity.Scale);
    object.SetActive(true);
    return object;
}

}

void ActiveRoom::Init(SceneObject& newLevelObject) {
    levelObject = &newLevelObject;
    // This only forgets the objects. Unload is what destroys them or gives them back, so it has to
    // come first.
    activeObjects.clear();
    enemies.clear();
    chests.clear();
    customObjects.clear();
    exitPoints.clear();
    roomCombatStartedForChest = false;
}

void ActiveRoom::SetLevelData(int worldIndex, int levelIndex) {
    currentWorldIndex = worldIndex;
    currentLevelIndex = levelIndex;
}
void ActiveRoom::SetLevelData(std::shared_ptr<Tolvane::LevelData> newLevelData) { levelData = std::move(newLevelData); }
void ActiveRoom::SetRoomData(std::shared_ptr<Tolvane::RoomData> newRoomData) { roomData = std::move(newRoomData); }

// ---- laying out ----

void ActiveRoom::SpawnItem(LevelItem& item, const ItemEntityData& entity) {
    // An item without a pool, or whose pool gives nothing, is left out without a message.
    SceneObject* object = item.Pool() ? item.Pool()->GetPooledObject() : nullptr;
    if (!object) return;
    object->SetParentKeepingLocal(levelObject.Get());
    object->SetPositionAndRotation(entity.Position, entity.Rotation);
    object->SetLocalScale(entity.Scale);
    activeObjects.push_back(object);
}

void ActiveRoom::SpawnChest(const ChestEntityData& entity, const ChestData& chestData) {
    auto* chest = Put(*chestData.templateObject, entity, levelObject.Get()).GetComponent<AbstractChestBehavior>();
    if (!chest) return Log::Error("[Content] {} is no chest", chestData.templateObject->Name());
    // Other kinds of chest have no opening time to set.
    if (auto* slowChest = dynamic_cast<InGameChestBehavior*>(chest)) slowChest->SetOpenDuration(entity.OpenDuration);
    chests.push_back(chest);
}

BaseEnemyBehavior* ActiveRoom::SpawnEnemy(const EnemyData* enemyData, const EnemyEntityData& entity, bool isActive) {
    SceneObject* original = enemyData ? enemyData->Template() : nullptr;
    if (!original) {
        Log::Error("[Content] there is no enemy of type {}", static_cast<int>(entity.EnemyType));
        return nullptr;
    }
    SceneObject& object = Put(*original, entity, levelObject.Get());
    auto* enemy = object.GetComponent<BaseEnemyBehavior>();
    // Data and path are given before Init, which runs below or later from ActivateEnemies.
    enemy->SetEnemyData(*enemyData, entity.IsElite);
    enemy->SetPatrollingPoints(entity.PathPoints);
    // With a path he starts halfway along its first stretch: from x 0 to x 4 he stands at 2. This
    // replaces the position in the data.
    if (entity.PathPoints.size() >= 2) object.SetPosition(Lerp(entity.PathPoints[0], entity.PathPoints[1], 0.5f));
    if (isActive) enemy->Init();
    enemies.push_back(enemy);
    return enemy;
}

void ActiveRoom::SpawnCustomObject(const CustomObjectData& data) {
    SceneObject* original = Resources::LoadTemplate(data.TemplateName);
    if (!original) return Log::Error("[Content] no template \"{}\"", data.TemplateName);
    customObjects.push_back(&Put(*original, data, levelObject.Get()));
}

void ActiveRoom::RegisterExitPoint(ExitPointBehaviour* exit) {
    if (!exit) return;
    exitPoints.push_back(exit);
    exit->Init();
}

void ActiveRoom::InitDrop(const std::vector<DropData>& enemyDrop,
                          const std::vector<std::vector<DropData>>& chestDrops) {
    // Clears what an earlier call gave, so that drops don't add up.
    for (const Ref<BaseEnemyBehavior>& enemy : enemies) enemy->ResetDrop();
    std::vector<DropData> drops = LevelDropPoolStringParser::ExpandDropAndPassEntries(enemyDrop);
    // The check for enemies matters: GiveToEnemies takes a remainder by their number and may look
    // for the farthest one, and neither works with none.
    for (std::size_t i = 0; i < drops.size() && !enemies.empty(); ++i) GiveToEnemies(drops[i], i);
    // Chest and list go by the same index. A chest without a list gets an empty one, and lists
    // beyond the last chest aren't used.
    for (std::size_t i = 0; i < chests.size(); ++i)
        chests[i]->Init(i < chestDrops.size() ? chestDrops[i] : std::vector<DropData>());
    RefreshChestPickupEffects();
}

// Money is shared by all, items go round, and what is special is carried by the one who looks like it.
void ActiveRoom::GiveToEnemies(const DropData& drop, std::size_t turn) {
    if (drop.DropType == DropableItemType::Currency) {
        // There has to be a part for each enemy, as both are read with the same index.
        std::vector<int> parts = LevelController::SplitIntEqually(drop.Amount, static_cast<int>(enemies.size()));
        for (std::size_t i = 0; i < enemies.size(); ++i)
            enemies[i]->AddDrop(DropData::OfCurrency(drop.CurrencyType, parts[i]));
        return;
    }
    bool isTableItem = DropData::IsStringParameterDropType(drop.DropType) && drop.ItemTableItemId >= 1;
    // A weapon or card that names no weapon and is no table item goes to nobody.
    bool needsWeapon = drop.DropType == DropableItemType::WeaponCard || drop.DropType == DropableItemType::Weapon;
    // The turn counts all drops, money too. With three enemies, items at places 0 and 4 go to
    // enemies 0 and 1.
    if (isTableItem) enemies[turn % enemies.size()]->AddDrop(drop);
    else if (!needsWeapon || drop.Weapon) GetEnemyForSpecialReward()->AddDrop(drop);
}

// ---- the fight ----

void ActiveRoom::ActivateEnemies() {
    DynamicDifficultyService::OnRoomStarted();
    // Goes through a copy, so the list itself may change while an Init runs.
    for (const Ref<BaseEnemyBehavior>& enemy : List<BaseEnemyBehavior>(enemies))
        if (enemy) enemy->Init();
    ConfigureNearbyEnemyAlert();
    // Set before the refresh, so that chests asking about the fight find it begun.
    roomCombatStartedForChest = true;
    RefreshChestPickupEffects();
    IdleTalkRuntimeService::OnRoomStarted();
}

void ActiveRoom::ConfigureNearbyEnemyAlert() {
    if (!roomData || !roomData->Encounter().alertNearbyEnemiesOnDamage) return;
    float distance = roomData->Encounter().nearbyEnemyAlertDistance;
    // A distance of zero or less turns the alert off, even where the room asks for it.
    if (distance <= 0) return;
    for (const Ref<BaseEnemyBehavior>& enemy : enemies)
        if (enemy) enemy->OnTakenDamage.Add(enemy.Get(), [enemy, distance] { AlertNearbyEnemies(*enemy, distance); });
}

void ActiveRoom::AlertNearbyEnemies(const BaseEnemyBehavior& damaged, float distance) {
    for (const Ref<BaseEnemyBehavior>& enemy : List<BaseEnemyBehavior>(enemies)) {
        // Whoever has been hurt himself is passed over, as are the dead and the one who was hit.
        if (!enemy || enemy.Get() == &damaged || enemy->IsDead() || enemy->HasTakenDamage()) continue;
        Vector3 way = enemy->Object().Position() - damaged.Object().Position();
        // Height counts as well. A way of 3, 0, 4 is 25 when squared, just within a distance of 5.
        if (way.SquaredLength() <= distance * distance) enemy->StartChasing();
    }
}

BaseEnemyBehavior* ActiveRoom::GetEnemyForSpecialReward() {
    // The whole list is searched for a boss before any elite is considered. There must be at least
    // one enemy, since the last resort below reads the one it finds.
    for (EnemyTier tier : {EnemyTier::Boss, EnemyTier::Elite})
        for (const Ref<BaseEnemyBehavior>& enemy : enemies)
            if (enemy->Tier() == tier) return enemy.Get();
    // The farthest into the room; the first of several.
    return std::ranges::max_element(enemies, {},
                                    [](const Ref<BaseEnemyBehavior>& enemy) { return enemy->Object().Position().z; })
        ->Get();
}

std::vector<BaseEnemyBehavior*> ActiveRoom::GetAliveEnemies() {
    std::vector<BaseEnemyBehavior*> alive;
    for (const Ref<BaseEnemyBehavior>& enemy : enemies)
        if (enemy && !enemy->IsDead()) alive.push_back(enemy.Get());
    return alive;
}

bool ActiveRoom::AreAllEnemiesDead() {
    // An enemy who no longer exists counts as beaten, and an empty list gives true, which is why
    // IsFightWon asks for enemies first.
    return std::ranges::all_of(enemies,
                               [](const Ref<BaseEnemyBehavior>& enemy) { return !enemy || enemy->IsBeaten(); });
}

bool ActiveRoom::IsBossClearRequirementSatisfied() {
    bool isBossHere = false;
    for (const Ref<BaseEnemyBehavior>& enemy : enemies) {
        if (!enemy || enemy->Tier() != EnemyTier::Boss) continue;
        // One unbeaten boss is enough to hold the room, whatever the type of the level.
        if (!enemy->IsBeaten()) return false;
        isBossHere = true;
    }
    // Without a boss in the list, only a level of type Boss holds the room back. No level data
    // counts as no boss level.
    return isBossHere || !levelData || levelData->Type() != LevelType::Boss;
}

bool ActiveRoom::AreAllEnemiesDeadForChestPickup() {
    // A room without enemies lets its chests go at once. With enemies, the fight must have begun
    // as well as ended.
    return enemies.empty() || (roomCombatStartedForChest && AreAllEnemiesDead());
}

// Unlike the chest check, an empty room is no victory.
bool ActiveRoom::IsFightWon() { return !enemies.empty() && AreAllEnemiesDeadForChestPickup(); }

void ActiveRoom::RefreshChestPickupEffects() {
    for (const Ref<AbstractChestBehavior>& chest : List<AbstractChestBehavior>(chests))
        if (chest) chest->RefreshPickupEffectVisibility();
}

void ActiveRoom::ResetRoomCombatForChest() { roomCombatStartedForChest = false; }

void ActiveRoom::EmptyOpenedChests() {
    for (const Ref<AbstractChestBehavior>& chest : List<AbstractChestBehavior>(chests))
        if (chest && chest->IsOpened()) chest->DropResources();
}

// ---- clearing away ----

void ActiveRoom::ClearEnemies() {
    IdleTalkRuntimeService::StopRoom();
    // The list is emptied before anything is destroyed, so whatever runs meanwhile finds no
    // enemies in it.
    for (const Ref<BaseEnemyBehavior>& enemy : std::exchange(enemies, {}))
        if (enemy) Destroy(&enemy->Object());
}

void ActiveRoom::Unload() {
    roomCombatStartedForChest = false;
    // Their pools take them back.
    for (const Ref<SceneObject>& object : std::exchange(activeObjects, {}))
        if (object) {
            // Moved out of the level object, so that they don't share its fate and can be used
            // again.
            object->SetParent(&PoolManager::GetContainer());
            object->SetActive(false);
        }
    for (const Ref<AbstractChestBehavior>& chest : std::exchange(chests, {}))
        if (chest) Destroy(&chest->Object());
    ClearEnemies();
    // Shots and particles still under way are ended too, or they would go on into the next room.
    EnemyProjectilePoolService::ReturnEverything();
    ShootingGunBehavior::ReturnBullets();
    ParticlesController::EndEverything();
    for (const Ref<ExitPointBehaviour>& exit : std::exchange(exitPoints, {}))
        if (exit) exit->Unload();
    for (const Ref<SceneObject>& object : std::exchange(customObjects, {})) Destroy(object.Get());
}

}
