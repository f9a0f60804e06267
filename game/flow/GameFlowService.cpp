/*
 * Moves the player between login, menu, run and results by showing and hiding pages, loading the
 * level and noting each step in the shared game state. OnGameSceneReady is the way in and leads to
 * the login, a wanted run or the menu. A run ends in ShowLevelComplete or in ShowGameOver; after
 * the latter, ReviveAfterGameOver goes on with it, while OpenFailPanel makes the loss final.
 * ExitToMenu and ReplayLevel load the scene "Game" anew, and replayed carries the wanted run
 * across that load.
 */
#include "game/flow/GameFlowService.h"

#include <optional>
#include <utility>

#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/SpritePages.h"
#include "game/flow/GameController.h"
#include "game/guides/OnboardingService.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/Joystick.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/UILogin.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "game/world/level/StageTitle.h"
#include "game/world/weapons/WeaponTryOutSessionService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The state of a run that is begun again: the scene's own ends with the scene.
std::optional<GameStateModel> replayed;

// Where experience comes from, for the statistics.
constexpr int NormalLevelExpId = 1, TrialTowerExpId = 2;

// Takes its figures from the reward session and the active room, so it has to be called while both
// still describe the run.
CompletedRun DescribeRun(int experience) {
    CompletedRun run;
    // The indices count from zero and the page from one: world 0, level 4 is shown as 1 and 5.
    run.currentWorld = ActiveRoom::CurrentWorldIndex() + 1;
    run.currentLevel = ActiveRoom::CurrentLevelIndex() + 1;
    run.collectedMoney = LevelRewardSessionService::GetTotal(CurrencyType::Coins);
    run.collectedDiamonds = LevelRewardSessionService::GetTotal(CurrencyType::Diamonds);
    run.collectedCards = LevelRewardSessionService::CollectedWeapons();
    run.collectedCardsIsFragment = LevelRewardSessionService::CollectedWeaponIsFragment();
    run.droppedChestItemId = LevelController::LastLootChest().itemId;
    run.collectedItems = LevelRewardSessionService::CollectedItems();
    run.collectedExperience = experience;
    // Outside the tower these two fields keep their defaults.
    if (TrialLevelFlowService::IsTowerRun()) {
        run.completeTapStageTitleOverride = StageTitle::OfRun();
        run.opensParcelForFree = GameMVCContext::EnsureGameState().TrialTowerPrivilegeAutoOpenChest;
    }
    return run;
}

void ShowMenu() {
    GameFlowService::SetGameState(false, false, "UIMainMenu");
    UIController::ShowPage<UIMainMenu>();
    GameController::PlayCustomMusic();
}

void HideMenu() {
    UIController::HidePage<UITrialTower>();
    UIController::HidePage<UIMainMenu>();
}

// Together with the lobby's pictures a level would need more memory than a small phone has to give.
void GiveBackLobbyPictures() {
    // Clear also drops what OnGameSceneReady asked for with ExpectAll. The pictures of the three
    // results pages are then asked for again, because those pages open when the run ends.
    SpritePages::Clear();
    for (UIPage* page :
         std::initializer_list<UIPage*>{UIController::GetPage<UIComplete>(), UIController::GetPage<UIGameOver>(),
                                        UIController::GetPage<UIFailPanel>()}) {
        // A page may be missing from the scene.
        if (!page) continue;
        // Inactive children count as well, since these pages are normally hidden while a run
        // begins.
        for (Image* image : page->GetComponentsInChildren<Image>(Include::Inactive))
            if (Sprite* sprite = image->CurrentSprite()) SpritePages::Expect(*sprite);
    }
}

// Better the lobby and a line than a hero in an empty world. What a floor has cost comes back.
void GoBackWithoutLevel() {
    // StartGameFromMainMenu has by now applied a try-out, enabled movement and shown the game
    // page, so all three are undone before the menu comes back.
    WeaponTryOutSessionService::TryRestoreAfterRun();
    TrialLevelFlowService::LeaveTower();
    TrialLevelFlowService::ForgetInterruptedRun(LevelSave::Get());
    Control::DisableMovementControl();
    HideMenu();
    UIController::HidePage<UIGame>();
    ShowMenu();
    FloatTips::Show(LanguageTable::Get("text_level_missing"));
}

}

// Called by StartControllers at each scene start and again after a login, because without a
// profile the first call could not know whose run it was settling.
void GameFlowService::SettleLastRun() {
    WeaponTryOutSessionService::TryRestoreAfterRun();
    TrialLevelFlowService::ForgetInterruptedRun(LevelSave::Get());
    LevelRewardSessionService::ClaimCoinsOfLeftRun();
    ExperienceController::ApplyExperience();
}

void GameFlowService::EnterMenuAfterLogin() {
    SettleLastRun();
    LevelController::GiveFirstWeapon();
    // Raised after the first weapon has been given, so that listeners find it in the slots.
    WeaponsController::HudSlotsChanged.Raise();
    ShowMenu();
}

void GameFlowService::OnGameSceneReady() {
    SpritePages::ExpectAll();
    // Leaves before replayed and the start flag are read. After the login EnterMenuAfterLogin
    // always leads to the menu.
    if (!PlayerProfileManager::HasCurrent()) return UIController::ShowPage<UILogin>();
    GameStateModel& state = GameMVCContext::EnsureGameState();
    // The exchange empties replayed as it is read, so one replay starts one run. This must come
    // before the next test, because the copied state brings the start flag that ReplayLevel has
    // set.
    if (auto wanted = std::exchange(replayed, std::nullopt)) state = *wanted;
    // Cleared while it is read; otherwise a later pass through here with the same state would
    // begin the run again instead of showing the menu.
    if (std::exchange(state.ShouldAutoStartOnGameSceneLoad, false)) return BeginWantedRun();
    ShowMenu();
}

void GameFlowService::BeginWantedRun() {
    if (GameMVCContext::EnsureGameState().TrialSweepSkipCombat) RunTrialSweepInstantSettlement();
    else StartGameFromMainMenu();
}

void GameFlowService::LeaveMenuForWantedRun() {
    // A floor that is settled at once fades into its results.
    if (GameMVCContext::EnsureGameState().TrialSweepSkipCombat) return BeginWantedRun();
    Overlay::Show(Overlay::UsualSeconds, [] {
        BeginWantedRun();
        Overlay::RiseFromBlack();
    });
}

void GameFlowService::StartGameFromMainMenu() {
    AudioController::PrepareForGameplayStart();
    // Tower runs leave the weapon try-out alone. For other runs a stale offer is cleared first,
    // and a pending one is applied before the level loads.
    if (!TrialLevelFlowService::IsTowerRun()) {
        WeaponTryOutSessionService::ClearStaleWeaponTryOutPending();
        WeaponTryOutSessionService::ApplyBeforeLevelLoadIfPending();
    }
    // The lobby is hidden before its pictures are given back, and both happen before
    // LoadCurrentLevel needs the memory.
    HideMenu();
    GiveBackLobbyPictures();
    UIController::ShowPage<UIGame>();
    if (auto* joystick = Scenes::FindFirst<Joystick>(Include::Inactive)) {
        joystick->Init(UIController::MainCanvas());
        joystick->Object().SetActive(true);
        Control::SetControl(joystick);
    }
    Control::EnableMovementControl();
    LevelController::LoadCurrentLevel();
    // A failed load shows only in IsLevelLoaded. The test stands before SetGameState and
    // ActivateLevel, so a missing level is not marked as active.
    if (!LevelController::IsLevelLoaded()) return GoBackWithoutLevel();
    RolePuzzleTrackRuntime::BeginLevel();
    SetGameState(true, true, "UIGame");
    // Comes last, when the game state already says that the run is active.
    LevelController::ActivateLevel();
}

void GameFlowService::RunTrialSweepInstantSettlement() {
    GameStateModel& state = GameMVCContext::EnsureGameState();
    // Cleared before the settlement, so that the next start fights its floor unless a sweep is
    // asked for again.
    state.TrialSweepSkipCombat = false;
    // The settlement counts as a running game. If it fails, GoBackWithoutLevel ends in ShowMenu,
    // which sets this back to false.
    state.IsGameActive = true;
    if (!LevelController::CompleteTrialSweepChallengeInstantly()) GoBackWithoutLevel();
}

// All that the run has brought is the player's at once; the page waits until the room has faded.
void GameFlowService::ShowLevelComplete(int experience) {
    // Filled at once and not in the callback below, which unloads the level and claims the rewards
    // described here. Without the page the experience is still gained.
    if (auto* page = UIController::GetPage<UIComplete>()) {
        page->SetData(DescribeRun(experience));
        page->UpdateExperienceLabel(experience);
    }
    ExperienceController::GainExperience(experience,
                                         TrialLevelFlowService::IsTowerRun() ? TrialTowerExpId : NormalLevelExpId);
    Overlay::Show(Overlay::UsualSeconds, [] {
        OnboardingService::NotifyGameplaySessionFinished();
        HideMenu();
        UIController::HidePage<UIGame>();
        UIController::ShowPage<UIComplete>();
        AudioController::PlaySound(AudioController::AudioClips().victory);
        LevelController::UnloadLevel();
        LevelRewardSessionService::ClaimCollectedRewards();  // what she has touched on her way out
        SetGameState(false, false, "UIComplete");
        Overlay::RiseFromBlack();
    });
}

// Closing the session and saving the loss are left to OpenFailPanel, because the player may still
// revive from this page.
void GameFlowService::ShowGameOver() {
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIGameOver>();
    AudioController::PlayReviveSound();
    LevelController::OnLevelFailed();
    SetGameState(false, true, "UIGameOver");
}

// A revive goes on with the run; from here on there is none.
void GameFlowService::OpenFailPanel() {
    OnboardingService::NotifyGameplaySessionFinished();
    DynamicDifficultyService::OnLevelFailed();
    WeaponTryOutSessionService::OnRunDecided();
    UIController::HidePage<UIGameOver>();
    UIController::ShowPage<UIFailPanel>();  // names the floor, so the session closes behind it
    LevelController::CloseTrialChallengeSessionAfterOutcome(false);
    SaveController::Save(true, false);  // whoever closes the game now has lost all the same
    AudioController::PlaySound(AudioController::AudioClips().defeat);
    // The game state has been inactive since ShowGameOver, so only the page is noted.
    SetCurrentPage("UIFailPanel", true);
}

void GameFlowService::ReviveAfterGameOver() {
    // The run counts as active again before the character is revived, so whatever the revival sets
    // off finds an active game.
    SetGameState(true, true, "UIGame");
    UIController::HidePage<UIGameOver>();
    LevelController::ReviveCharacter();
    AudioController::PlaySound(AudioController::AudioClips().playerRespawn);
    UIController::ShowPage<UIGame>();
    if (auto* page = UIController::GetPage<UIGame>()) page->RefreshBalance();
    Overlay::RiseFromBlack();
}

void GameFlowService::ReplayLevel() {
    SetGameState(true, false, "");
    Overlay::Show(Overlay::UsualSeconds, [] {
        // Copied before the level is unloaded and the scene goes, because GameController clears
        // the shared state when it is destroyed. OnGameSceneReady takes the copy up again.
        replayed = GameMVCContext::EnsureGameState();
        replayed->ShouldAutoStartOnGameSceneLoad = true;
        // Read before OnRunEnded below, while the save still names the floor being played, so that
        // the new scene can load the same one.
        replayed->NextLoadTrialLevelCsvId = LevelSave::Get().ActiveTrialChallengeRowId;
        LevelController::UnloadLevel();
        LevelRewardSessionService::ForgoCollectedRewards();
        TrialLevelFlowService::OnRunEnded();  // the floor has been paid for
        Scenes::Load("Game");
        Overlay::Hide(Overlay::UsualSeconds);
    });
}

// Claims nothing itself: the new scene calls SettleLastRun, which claims the coins of a run that
// was left. As no start flag is set here, OnGameSceneReady then shows the menu.
void GameFlowService::ExitToMenu() {
    AdsManager::StopWaiting();
    OnboardingService::NotifyGameplaySessionFinished();
    DynamicDifficultyService::OnLevelManuallyExited();
    LevelController::CloseTrialChallengeSessionAfterOutcome(false);
    SetGameState(false, false, "UIMainMenu");
    Scenes::Load("Game");
}

void GameFlowService::SetGameState(bool isGameActive, bool isPopupOpen, std::string_view currentPageName) {
    GameStateModel& state = GameMVCContext::EnsureGameState();
    // Both flags take the same value: SetGameState(false, true, "UIGameOver") clears the two
    // together and notes an open popup.
    state.IsGameActive = state.IsLevelLoaded = isGameActive;
    state.CurrentSceneName = Scenes::ActiveName();
    SetCurrentPage(currentPageName, isPopupOpen);
}

void GameFlowService::SetCurrentPage(std::string_view currentPageName, bool isPopupOpen) {
    // Made on first use and then overwritten in place, so whoever shares the pointer sees the new
    // page.
    if (!GameMVCContext::UIPageState) GameMVCContext::UIPageState = std::make_shared<UIPageStateModel>();
    *GameMVCContext::UIPageState = {std::string(currentPageName), isPopupOpen, true};
}

}
