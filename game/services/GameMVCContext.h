#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Tolvane {

class ICharacterController;

enum class LevelSessionMode { Campaign = 0, TrialChallenge = 1 };

struct GameStateModel {
    bool IsGameActive = false;
    std::string CurrentSceneName;
    bool IsLevelLoaded = false;
    bool ShouldAutoStartOnGameSceneLoad = false;  // the next load of the game scene starts the run at once
    int NextLoadTrialLevelCsvId = 0;              // row of the trial table that is about to load; 0: none
    LevelSessionMode SessionMode = LevelSessionMode::Campaign;
    bool SkipTrialProgressAfterClear = false;
    bool TrialSweepSkipCombat = false;  // the trial is settled at once, without playing
    bool TrialTowerPrivilegeAutoOpenChest = false;
    bool TrialTowerPrivilegeChestBonus = false;
};

struct LevelStateModel {
    int WorldIndex = 0, LevelIndex = 0, MainCampaignLoopCount = 0, CurrentRoomIndex = 0;
    bool IsLevelLoaded = false, IsGameplayActive = false, IsExitEntered = false;
    int LastLevelMoneyCollected = 0;
};

struct LevelRewardSessionModel {
    int CollectedCoins = 0, CollectedDiamonds = 0;
    int UnpickedCoins = 0, UnpickedDiamonds = 0;
    std::vector<std::string> CollectedWeaponIds;
};

struct CharacterSelectionModel {
    std::string SelectedCharacterID;
    int BasePower = 0;
};

struct WeaponSelectionModel {
    int SelectedWeaponIndex = 0;  // quick slot
};

struct ExperienceModel {
    int CurrentLevel = 0, ExperiencePoints = 0, CollectedExperiencePoints = 0;
};

struct TutorialStateModel {
    bool IsTutorialSkipped = false;
};

struct BalanceModel {
    int PowerRequirement = 0, UpgradesDifference = 0;
    std::string DifficultyNote;
};

struct EnemySessionModel {
    float CurrentCharacterHealth = 0, CurrentWeaponDamageMid = 0;
    std::string CurrentWeaponId;
};

struct UIPageStateModel {
    std::string CurrentPageName;  // type name of the page that the session flow showed last
    bool IsPopupOpen = false;
    bool NeedRefreshCurrencyUI = false;
};

// What pages and flows may know about the running session. Services put their models here when they start; everything
// is dropped when the game scene ends, and nothing of it is saved. Every entry may be empty.
class GameMVCContext {
public:
    static inline ICharacterController* Character = nullptr;  // cleared by its owner and with the scene
    static inline std::shared_ptr<GameStateModel> GameState;
    static inline std::shared_ptr<CharacterSelectionModel> CharacterSelection;
    static inline std::shared_ptr<WeaponSelectionModel> WeaponSelection;
    static inline std::shared_ptr<LevelStateModel> LevelState;
    static inline std::shared_ptr<LevelRewardSessionModel> RewardSession;
    static inline std::shared_ptr<ExperienceModel> Experience;
    static inline std::shared_ptr<TutorialStateModel> TutorialState;
    static inline std::shared_ptr<BalanceModel> Balance;
    static inline std::shared_ptr<EnemySessionModel> EnemySession;
    static inline std::shared_ptr<UIPageStateModel> UIPageState;

    // The game state, made when nobody has yet.
    static GameStateModel& EnsureGameState() {
        if (!GameState) GameState = std::make_shared<GameStateModel>();
        return *GameState;
    }

    static void Clear() {
        Character = nullptr;
        GameState = nullptr;
        CharacterSelection = nullptr;
        WeaponSelection = nullptr;
        LevelState = nullptr;
        RewardSession = nullptr;
        Experience = nullptr;
        TutorialState = nullptr;
        Balance = nullptr;
        EnemySession = nullptr;
        UIPageState = nullptr;
    }
};

}
