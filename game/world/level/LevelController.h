#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/rules/campaign/LootChestDrop.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;
class CharacterBehaviour;
class GameSettings;

// What the next load takes in place of the campaign's level.
struct PendingLevel {
    std::string levelPackPath, enemyDatabasePath;
    int trialLevelId = 0;
};

// Runs a level from the first room to the victory or the defeat. There is one at a time. What holds without a world
// stands below: the parcel in LootChestDrop, who carries what in RewardSplit, the player's place in CampaignPosition.
//
// A run: LoadCurrentLevel, ActivateLevel, play, UnloadLevel. RoomLoading.cpp lays it out, LevelProgress.cpp leads on.
class LevelController : public LootChestDrop {
public:
    // ---- the game scene begins and ends ----
    static void Init();
    static void EnsureLevelSaveReady();
    static void CreateLevelObject();
    static CharacterBehaviour* SpawnPlayer();
    static void GiveFirstWeapon();  // into his hands, as soon as it is known who plays
    static void Unload();

    // ---- a run begins and ends ----
    static void LoadCurrentLevel();
    static void LoadLevel(int worldIndex, int levelIndex);
    // Does nothing unless a level is loaded. The callback comes when the hero may move.
    static void ActivateLevel(std::function<void()> completeCallback = nullptr);
    static void UnloadLevel();
    static void ReloadRoom();

    // What the next load takes in place of the campaign's level.
    static void SetPendingTrialLevelId(int trialCsvRowId);
    static void SetPendingRuntimeLevelResources(std::string_view levelPackPath, std::string_view enemyDatabasePath);
    static void ClearPendingRuntimeLevelResources();
    static void LoadCurrentLevelWithRuntimeResources(std::string_view levelPackPath,
                                                     std::string_view enemyDatabasePath);

    // ---- what is going on ----
    static GameSettings* LevelSettings() { return levelSettings.Get(); }
    static LevelData* CurrentLevelData() { return currentLevelData.get(); }
    static int CurrentRoomIndex() { return currentRoomIndex; }
    static bool IsLevelLoaded() { return isLevelLoaded; }
    static bool IsGameplayActive() { return isGameplayActive; }
    static CharacterBehaviour* GetPlayerCharacter() { return characterBehaviour.Get(); }
    static int LastLevelMoneyCollected();
    static int LastLevelDiamondsCollected();
    static const std::vector<Ref<WeaponData>>& LastLevelWeaponsCollected();

    static inline Event<int> LevelPrepared;  // with the number of its rooms; the first one is reached
    static inline Event<WorldData*> RunBegan;
    static inline Event<int> RoomReached;
    static inline Event<> BalanceChanged;          // what the player owns and has collected in this run
    static inline Event<> OnPlayerExitLevelEvent;  // the hero leaves a room
    static inline Event<> OnPlayerDiedEvent;       // the revive page is about to open
    static inline Event<int> Won;                  // time for the page after it; with the experience it gives
    static inline Event<> Lost;                    // time for the page that offers to go on

    // ---- from room to room ----
    static void OnEnemyKilled(BaseEnemyBehavior* enemy);
    static void ActivateExit();  // opens the exits of a cleared room
    static void EnableManualExitActivation();
    static void DisableManualExitActivation();
    static bool DoesNextRoomExist();
    static bool IsLastRoomWon();  // and he hasn't left it yet
    static void OnPlayerExitLevel();

    // ---- victory, defeat, revive ----
    static void OnLevelCompleted();
    static void ScheduleDeathUI();
    static void OnPlayerDied();
    static void OnLevelFailed();
    static void ReviveCharacter();
    static void CloseTrialChallengeSessionAfterOutcome(bool advanceChallengeRowOnClear);

    // ---- what the hero picks up ----
    static void OnCoinPicked(int amount);
    static void OnDiamondPicked(int amount);
    static void OnRewardedCoinPicked(int amount);
    static void OnRewardedDiamondPicked(int amount);
    static void OnWeaponCardPicked(WeaponData* weapon, bool isFragment);
    static void SubtractLastLevelMoneyCollected(int amount);
    static void SubtractLastLevelDiamondsCollected(int amount);

    // ---- for whoever looks on ----
    static void SyncLevelStateModel();

    // Settles a floor of the tower without playing it. False when the floor can't be loaded.
    static bool CompleteTrialSweepChallengeInstantly();

private:
    static PendingLevel TakePending();
    static int PendingTrialLevelId();
    static std::shared_ptr<LevelData> ResolveLevelDataForLoad(int worldIndex, int levelIndex,
                                                              const std::string& levelPackPath);
    static std::shared_ptr<LevelData> BuildTrialLevel(int trialLevelId);
    static void TryApplyEnemyDatabaseFromRuntimePath(const std::string& path);
    static void PrepareLevel(std::shared_ptr<LevelData> level, int worldIndex, int levelIndex);
    static void ActivateWorld(WorldData* data);
    static int ResolveStartRoomIndex();
    static void BeginFight();

    static RoomData& CurrentRoom();
    static void LoadRoom(int index);
    static void PrepareRoom(const RoomData& room);
    static void PrepareCharacter(const RoomData& room, bool isFirstRoom);
    static void SubscribeCharacter();
    static void LayOutRoom(const RoomData& room);
    static void SpawnItem(const ItemEntityData& entity);
    static void SpawnEnemies(const RoomData& room);
    static void HandOutRewards();
    static void EnterNextRoom();
    static Routine ShowDeathLater();

    static void ShowObtainedCurrency(CurrencyType type, int amount);
    static void ApplyTrialSweepDrop(const DropData& drop);

    static inline Ref<GameSettings> levelSettings;
    static inline Ref<SceneObject> levelObject;
    static inline PendingLevel pending;
    static inline Ref<WorldData> activeWorldData;  // whose items have their pools
    static inline std::shared_ptr<LevelData> currentLevelData;
    static inline int currentRoomIndex = 0;
    static inline bool isLevelLoaded = false;
    static inline bool isGameplayActive = false;
    static inline bool isExitEntered = false;
    static inline bool manualExitActivation = false;
    static inline Ref<CharacterBehaviour> characterBehaviour;
    static inline Ref<SceneObject> backWallCollider;
};

}
