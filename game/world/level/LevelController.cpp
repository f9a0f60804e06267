/*
 * Loads a level, readies the hero and takes the run down again, all through static state, so one
 * level runs at a time. Init picks the level data early; LoadLevel takes the pending request,
 * checks the level and passes it to PrepareLevel and LoadRoom; ActivateLevel starts play through
 * NavMeshController. UnloadLevel ends a run, while Unload clears up when the scene goes. The flag
 * isLevelLoaded decides whether several of these calls do anything, and SyncLevelStateModel copies
 * the state into GameMVCContext::LevelState.
 */
#include "game/world/level/LevelController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "engine/render/bake/RoomTemplate.h"
#include "engine/scene/Resources.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/characters/CharactersController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/PlayerProfileManager.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/CharacterControllerMVC.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/EnemyController.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/BalanceController.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/TrialLevelRuntimeLoader.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Gathers the template names used in every room of the level, each once however often it is
// placed, and lets RoomTemplate keep just those. It has to see the whole level and not just the
// first room, or templates needed later would be missing from the set.
void GiveBackRoomsOfOtherLevels(const LevelData& level) {
    std::set<std::string> own;
    for (const std::shared_ptr<RoomData>& room : level.Rooms())
        for (const CustomObjectData& object : room->RoomCustomObjects()) own.insert(object.TemplateName);
    RoomTemplate::KeepOnly(own);
}

}

// Copies the state into the shared model and does nothing while there is no model. The copy isn't
// live, so whoever changes the index or a flag here has to call this again.
void LevelController::SyncLevelStateModel() {
    if (!GameMVCContext::LevelState) return;
    LevelStateModel& model = *GameMVCContext::LevelState;
    const LevelSave& save = Save();
    // A row is found only for a tower floor. The model then shows the floor's world and level
    // index 0 in place of the campaign's position in the save.
    const TrialLevelTableRow* floor = TrialLevelTable::Get(save.ActiveTrialChallengeRowId);
    model.WorldIndex = floor ? floor->WorldIndex : save.WorldIndex;
    model.LevelIndex = floor ? 0 : save.LevelIndex;
    model.MainCampaignLoopCount = save.MainCampaignLoopCount;
    model.CurrentRoomIndex = currentRoomIndex;
    model.IsLevelLoaded = isLevelLoaded;
    model.IsGameplayActive = isGameplayActive;
    model.IsExitEntered = isExitEntered;
    model.LastLevelMoneyCollected = LevelRewardSessionService::CollectedCoins();
}

// ---- the game scene begins and ends ----

void LevelController::Init() {
    // Nothing of an earlier scene may survive in the statics, so flags, index and session are
    // reset before the settings are looked up. Without settings or a database the method stops
    // here, and EnsureLevelSaveReady will try again.
    isLevelLoaded = isGameplayActive = manualExitActivation = isExitEntered = false;
    currentRoomIndex = 0;
    LevelRewardSessionService::ResetSession();
    levelSettings = GameSettings::GetSettings();
    levelsDatabase = levelSettings ? levelSettings->LevelsDatabase() : nullptr;
    if (!levelsDatabase) return;
    levelsDatabase->Init();
    // Known before anything is loaded, since the menu compares its power with the player's.
    currentLevelData = PendingTrialLevelId() > 0 ? BuildTrialLevel(PendingTrialLevelId()) : nullptr;
    // Also the way out when the trial level can't be built. The pending id is only read here and
    // not used up, so LoadLevel still finds it.
    if (!currentLevelData) currentLevelData = levelsDatabase->GetLevel(Save().WorldIndex, Save().LevelIndex);
    if (currentLevelData && !currentLevelData->Rooms().empty()) PrepareRoom(*currentLevelData->Rooms().front());
    // Made after the level data is chosen and just before the sync, which returns at once when
    // there is no model.
    GameMVCContext::LevelState = std::make_shared<LevelStateModel>();
    SyncLevelStateModel();
    LogLevelSaveProgress("Init");
}

void LevelController::CreateLevelObject() {
    if (!levelSettings) Init();
    if (!levelSettings) return Log::Error("[LevelController] LevelSettings is null. Cannot create level object.");
    levelObject = &SceneObject::Create("[LEVEL]");
    // The wall is optional. It starts 1000 units behind the origin, as a child of the level
    // object.
    if (SceneObject* wall = levelSettings->BackWallCollider())
        backWallCollider = &Clone(*wall, Vector3::Forward * -1000, {}, levelObject.Get());
    NavMeshController::Init(*levelObject);
    ActiveRoom::Init(*levelObject);
}

// Needs levelSettings, and a selected character. The order matters: the graphics must be set
// before the walker is initialised, because its walking and aiming settings are read from them.
CharacterBehaviour* LevelController::SpawnPlayer() {
    const CharacterData* character = CharactersController::SelectedCharacter();
    SceneObject& player = Clone(*levelSettings->PlayerTemplate());
    player.SetName("[CHARACTER]");
    characterBehaviour = player.GetComponent<CharacterBehaviour>();
    characterBehaviour->SetStats(character->GetCurrentUpgrade().stats);
    characterBehaviour->Init();
    characterBehaviour->SetGraphics(character->GetCurrentStage().modelTemplate.Get());
    GiveFirstWeapon();
    auto& walker = player.GetOrAddComponent<CharacterControllerMVC>();
    const BaseCharacterGraphics* graphics = characterBehaviour->Graphics();
    walker.Init(characterBehaviour.Get(), graphics->WalkingSettings(), graphics->AimingSettings(),
                levelSettings->FireOnlyWhenJoystickReleased());
    GameMVCContext::Character = &walker;
    return characterBehaviour.Get();
}

// Without a current profile there is nothing to choose from, so the hero stays unarmed. The weapon
// lists are made ready before one is asked for. A missing weapon, or one whose current upgrade has
// no template, is logged and play goes on.
void LevelController::GiveFirstWeapon() {
    if (!PlayerProfileManager::HasCurrent()) return;
    WeaponsController::EnsureWeaponsInitialized();
    WeaponsController::EnsureHudSlotsReadyForGameplay();
    WeaponData* weapon = WeaponsController::ResolveSpawnWeapon();
    const WeaponUpgrade* upgrade = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    if (!weapon) Log::Warning("[LevelController] 无可用武器（GetCurrentWeapon 与 Weapons 均为空），角色未配枪。");
    else if (!upgrade || !upgrade->WeaponTemplate())
        Log::Warning("[LevelController] {} has no gun to hold, the hero goes without one", weapon->ID());
    else characterBehaviour->SetGun(weapon, upgrade);
}

void LevelController::Unload() {
    // After UnloadLevel the flag is already false, so the level isn't told of its end a second
    // time.
    if (isLevelLoaded) currentLevelData->OnLevelUnloaded();
    // Pickups outlive scenes in their pools.
    Drop::ClearAway();
    GameMVCContext::Clear();
    isLevelLoaded = isGameplayActive = manualExitActivation = isExitEntered = false;
    LevelRewardSessionService::ResetSession();
    currentRoomIndex = 0;
    DynamicDifficultyService::OnLevelUnloaded();
}

// ---- which level ----

void LevelController::SetPendingTrialLevelId(int trialCsvRowId) {
    // Zero means that no trial is waiting, and negative ids are turned into it: -5 is stored as 0,
    // 12 stays 12.
    GameMVCContext::EnsureGameState().NextLoadTrialLevelCsvId = std::max(trialCsvRowId, 0);
}

void LevelController::SetPendingRuntimeLevelResources(std::string_view levelPackPath,
                                                      std::string_view enemyDatabasePath) {
    pending.levelPackPath = Utf8::Trim(levelPackPath);
    pending.enemyDatabasePath = Utf8::Trim(enemyDatabasePath);
}

void LevelController::ClearPendingRuntimeLevelResources() { SetPendingRuntimeLevelResources("", ""); }

int LevelController::PendingTrialLevelId() {
    return GameMVCContext::GameState ? std::max(GameMVCContext::GameState->NextLoadTrialLevelCsvId, 0) : 0;
}

// Hands over the request and clears it, so it serves one load only. The trial id lives in the game
// state and the two paths in pending, and both places are emptied.
PendingLevel LevelController::TakePending() {
    PendingLevel taken = pending;
    taken.trialLevelId = PendingTrialLevelId();
    // A path set for this load wins over the one in the save. The save's path isn't cleared, so it
    // counts again at the next load.
    if (taken.levelPackPath.empty()) taken.levelPackPath = Utf8::Trim(Save().RuntimeLevelPackResourcePath);
    if (taken.enemyDatabasePath.empty()) taken.enemyDatabasePath = Utf8::Trim(Save().RuntimeEnemyDatabaseResourcePath);
    pending = {};
    if (GameMVCContext::GameState) GameMVCContext::GameState->NextLoadTrialLevelCsvId = 0;
    return taken;
}

std::shared_ptr<LevelData> LevelController::BuildTrialLevel(int trialLevelId) {
    const TrialLevelTableRow* row = TrialLevelTable::Get(trialLevelId);
    // Stays as the reason in the log when there is no row, since the loader that could replace it
    // isn't called then.
    std::string error = "row not found";
    std::shared_ptr<LevelData> level =
        row ? TrialLevelRuntimeLoader::TryBuildLevelData(row, levelsDatabase.Get(), error) : nullptr;
    if (!level) Log::Error("[LevelController] Trial level load failed (TrialLevel id={}): {}", trialLevelId, error);
    return level;
}

// A pack that can't be loaded, or holds no level, isn't fatal: a warning is logged and the
// campaign's level is returned, which may itself be null. LoadLevel checks for that.
std::shared_ptr<LevelData> LevelController::ResolveLevelDataForLoad(int worldIndex, int levelIndex,
                                                                    const std::string& levelPackPath) {
    if (!levelPackPath.empty()) {
        auto* pack = Resources::Load<RuntimeLevelPack>(levelPackPath);
        if (pack && pack->LevelData()) {
            WorldData* world = pack->WorldForLevelItems();
            // A pack's level needs a world for its items. The pack's own comes first, then the one
            // the database has at worldIndex.
            pack->LevelData()->Init(world ? world : levelsDatabase->GetWorld(worldIndex));
            return pack->LevelData();
        }
        Log::Warning(
            "[LevelController] RuntimeLevelPack missing or LevelData empty at Resources path: {}. Falling back to "
            "LevelsDatabase.",
            levelPackPath);
    }
    return levelsDatabase->GetLevel(worldIndex, levelIndex);
}

void LevelController::TryApplyEnemyDatabaseFromRuntimePath(const std::string& path) {
    if (path.empty()) return;
    if (auto* database = Resources::Load<EnemiesDatabase>(path)) EnemyController::SetRuntimeDatabase(database);
    else Log::Warning("[LevelController] Runtime EnemiesDatabase not found at Resources path: {}", path);
}

// ---- a run begins ----

void LevelController::EnsureLevelSaveReady() {
    if (!levelSettings || !levelsDatabase) Init();
}

void LevelController::LoadCurrentLevel() {
    EnsureLevelSaveReady();
    if (levelsDatabase) LoadLevel(Save().WorldIndex, Save().LevelIndex);
}

void LevelController::LoadCurrentLevelWithRuntimeResources(std::string_view levelPackPath,
                                                           std::string_view enemyDatabasePath) {
    SetPendingRuntimeLevelResources(levelPackPath, enemyDatabasePath);
    LoadCurrentLevel();
}

// Everything that can fail is checked before isLevelLoaded is set, so a refused level leaves the
// way open for another call. The pending request is gone by then, though, and must be set again. A
// call while a level is loaded returns before that and leaves the request waiting.
void LevelController::LoadLevel(int worldIndex, int levelIndex) {
    if (isLevelLoaded) return;
    PendingLevel taken = TakePending();
    TryApplyEnemyDatabaseFromRuntimePath(taken.enemyDatabasePath);
    bool isTrial = taken.trialLevelId > 0;
    std::shared_ptr<LevelData> level = isTrial ? BuildTrialLevel(taken.trialLevelId)
                                               : ResolveLevelDataForLoad(worldIndex, levelIndex, taken.levelPackPath);
    if (!level) {
        // BuildTrialLevel has logged its own error, so only the campaign's failure is reported
        // here.
        if (!isTrial)
            Log::Error("[LevelController] GetLevel({}, {}) returned null. Cannot load level.", worldIndex, levelIndex);
        return;
    }
    if (level->Rooms().empty())
        return Log::Error(
            "[LevelController] Level (World {}, Index {}) 的 Rooms 为空，无法加载关卡。请在 Levels Database "
            "中为该关卡配置至少一个房间。",
            worldIndex, levelIndex);
    if (std::ranges::any_of(level->Rooms(), &RoomData::isMissing))
        return Log::Error("[LevelController] Level (World {}, Index {}) names a room that can't be read.", worldIndex,
                          levelIndex);
    if (isTrial) {
        TrialLevelFlowService::BeginTowerRun(taken.trialLevelId);
        // The row exists, because BuildTrialLevel returns a level only when it found one. From
        // here on the floor's world replaces the caller's indexes.
        worldIndex = TrialLevelTable::Get(taken.trialLevelId)->WorldIndex;
        levelIndex = 0;
    }
    // Set before the level is prepared, since DoesNextRoomExist answers false to anyone who asks
    // while it is unset.
    isLevelLoaded = true;
    Log::Info("[LevelController] LoadLevel World={}, LevelIndex={}, Rooms={}", worldIndex, levelIndex,
              level->Rooms().size());
    GiveBackRoomsOfOtherLevels(*level);
    PrepareLevel(std::move(level), worldIndex, levelIndex);
    // Comes after PrepareLevel, which has made this the current level and already split its own
    // rewards between the rooms.
    if (isTrial) AppendTrialDropPoolRewardsToLastRoom(taken.trialLevelId);
    SyncLevelStateModel();
    LoadRoom(currentRoomIndex);
    // The agent rests until BeginFight wakes it, which goes through NavMeshController.
    if (characterBehaviour) characterBehaviour->DisableAgent();
}

// Expects a level with rooms, as LoadLevel has checked. The current level is set first because the
// start room is worked out from it, and the old session is emptied before the events tell
// listeners of the new balance.
void LevelController::PrepareLevel(std::shared_ptr<LevelData> level, int worldIndex, int levelIndex) {
    currentLevelData = level;
    ActiveRoom::SetLevelData(level);
    ActiveRoom::SetLevelData(worldIndex, levelIndex);
    level->OnLevelInitialised();
    ActivateWorld(level->World());
    BalanceController::UpdateDifficulty(false);
    DynamicDifficultyService::OnLevelEnter(level.get());
    LevelRewardSessionService::ResetSession();
    Control::DisableMovementControl();
    BalanceChanged.Raise();
    LevelPrepared.Raise(static_cast<int>(level->Rooms().size()));
    currentRoomIndex = ResolveStartRoomIndex();
    DistributeRewardBetweenRooms(*currentLevelData);
}

// Reloading the world that is already active would be wasted work, so only a change of world calls
// LoadWorld. A level without a world leaves the last one active.
void LevelController::ActivateWorld(WorldData* data) {
    if (!data || activeWorldData == data) return;
    activeWorldData = data;
    data->LoadWorld();
}

// Keeps the saved index within the level: with 4 rooms, 7 becomes 3 and -2 becomes 0. There must
// be at least one room, as clamp needs its upper bound not to lie below the lower.
int LevelController::ResolveStartRoomIndex() {
    return std::clamp(Save().TestRoomIndex, 0, static_cast<int>(currentLevelData->Rooms().size()) - 1);
}

void LevelController::ActivateLevel(std::function<void()> completeCallback) {
    if (!isLevelLoaded) return Log::Warning("[LevelController] ActivateLevel: no level is loaded");
    EnemyController::OnLevelWillBeStarted();
    isGameplayActive = true;
    CameraController::EnableCamera(CameraType::Gameplay);
    // Emptied again although PrepareLevel did so, so that anything registered between loading and
    // starting doesn't count for the run. The sync after it then copies the coins as they stand at
    // the start.
    LevelRewardSessionService::ResetSession();
    SyncLevelStateModel();
    RunBegan.Raise(activeWorldData.Get());
    BalanceChanged.Raise();
    if (characterBehaviour) {
        characterBehaviour->SetAttackingAllowed(false);
        // He is placed before BeginFight activates his agent, so it starts from this room's spawn
        // point.
        characterBehaviour->SetPosition(CurrentRoom().SpawnPoint());
    }
    // The body may run after this method has returned, so it owns the callback instead of
    // referring to the parameter. The callback comes last, when movement is on and the level has
    // been told of its start.
    NavMeshController::InvokeOrSubscribe([completeCallback = std::move(completeCallback)] {
        BeginFight();
        currentLevelData->OnLevelStarted();
        UIGamepadButton::DisableAllTags();
        UIGamepadButton::EnableTag(UIGamepadButtonTag::Game);
        if (completeCallback) completeCallback();
    });
}

// Starts play in the first room and, through EnterNextRoom, in each later one. The detector
// rescans after the enemies are activated, so that it looks for them in their active state. The
// joystick rule at the end makes the hero wait for one input before he attacks.
void LevelController::BeginFight() {
    if (characterBehaviour) {
        characterBehaviour->Activate();
        characterBehaviour->ActivateMovement();
        characterBehaviour->ActivateAgent();
    }
    ActiveRoom::ActivateEnemies();
    if (characterBehaviour && characterBehaviour->Detector()) characterBehaviour->Detector()->ForceRescan();
    Control::EnableMovementControl();
    if (characterBehaviour) characterBehaviour->RequireOneJoystickInputBeforeAttacking();
}

// ---- a run ends ----

void LevelController::UnloadLevel() {
    // A second call does nothing. The level data and room index are kept after the run, so
    // CurrentLevelData still answers. The level is told of its end before the room is taken apart,
    // and the flags fall before the sync copies them.
    if (!isLevelLoaded) return;
    NavMeshController::Reset();
    Drop::OnLevelUnloading();
    if (characterBehaviour) characterBehaviour->Disable();
    currentLevelData->OnLevelUnloaded();
    ActiveRoom::Unload();
    isLevelLoaded = isExitEntered = false;
    SyncLevelStateModel();
    DynamicDifficultyService::OnLevelUnloaded();
}

}
