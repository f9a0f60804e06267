/*
 * Brings the game scene up in a fixed order and passes on what happens in a run to the services
 * that decide what follows. OnCreated starts the rules, the hero, the controls and the pages,
 * subscribes to the run's events and hands over to GameFlowService, which picks the first page.
 * The handlers for victory, defeat and escape first report to RolePuzzleTrackRuntime and then
 * change the page. Leaving a results page loads the scene again behind an overlay.
 */
#include "game/flow/GameController.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/flow/GameFlowService.h"
#include "game/guides/OnboardingService.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/ControlUtils.h"
#include "game/pages/hud/PausePanel.h"
#include "game/pages/hud/WeaponHudSlotUpgradeRedDotSync.h"
#include "game/pages/lobby/WorkshopCraftRedDotSync.h"
#include "game/pages/login/UILogin.h"
#include "game/pages/results/FailPanelFlowController.h"
#include "game/pages/results/GameOverFlowController.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/start/MainMenuFlowService.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/GiftPackAfterLevelRuntime.h"
#include "game/rules/shop/PaySkuPriceService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/Initializer.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/Pool.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/EnemyController.h"
#include "game/world/level/BalanceController.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "game/world/weapons/WeaponHotkeyInput.h"
#include "game/world/weapons/WeaponTryOutSessionService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GameController)

bool GameController::IsGameActive() { return GameMVCContext::GameState && GameMVCContext::GameState->IsGameActive; }

void GameController::OnCreated() {
    instance = this;
    // The new scene begins at normal speed, whatever scale was in force before.
    Time::SetScale(1);
    AudioController::ResetForNewScene();
    Initializer::EnsureExists();
    InventoryFlowRuntime::EnsureInitialized();
    // StartControllers dereferences the settings and takes its databases from them, so the start
    // stops here when there are none.
    if (!GameSettings::GetSettings()) {
        Log::Error("[GameController] the game settings were not found, the scene stays empty");
        return SetEnabled(false);
    }
    PaySkuPriceService::StartBootstrap(*this);
    LevelController::Init();
    LevelController::CreateLevelObject();
    StartControllers(*this);
    CharacterBehaviour* hero = LevelController::SpawnPlayer();
    ChooseControls();
    StartPages(*this);
    OnboardingService::Bootstrap();
    // Subscribed before OnGameSceneReady, because that call may begin a run at once, and the run's
    // events need their listeners by then.
    ListenToRuns();
    if (auto* cameras = Scenes::FindFirst<CameraController>(Include::Inactive)) {
        cameras->Initialise();
        // Either the gameplay camera or the hero may be missing; the camera then simply gets no
        // target here.
        if (VirtualCamera* gameplay = CameraController::GetCamera(CameraType::Gameplay); gameplay && hero)
            gameplay->SetTarget(&hero->Object());
    }
    GameFlowService::OnGameSceneReady();
    if (PlayerProfileManager::HasCurrent()) StartRoutine(TellAboutSaves());
}

// Callers must have made sure that GetSettings() is not null. Both scene roots use this, so a step
// added here also runs in the scene without a level.
void GameController::StartControllers(Component& root) {
    const GameSettings& settings = *GameSettings::GetSettings();
    ExperienceController::Init(settings.ExperienceDatabase());
    CharactersController::Init(settings.CharactersDatabase());
    root.Object().GetOrAddComponent<WeaponsController>().Init(settings.WeaponDatabase());
    EnemyController::Init(settings.EnemiesDatabase());
    // Stands after the experience and weapon controllers are initialised, because settling
    // restores a weapon try-out and applies experience.
    GameFlowService::SettleLastRun();
    root.Object().GetOrAddComponent<BalanceController>().Init(settings.BalanceDatabase());
    root.Object().GetOrAddComponent<WeaponHotkeyInput>();
    WeaponHudSlotUpgradeRedDotSync::EnsureSubscribed(InventoryFlowRuntime::Model());
    WorkshopCraftRedDotSync::EnsureSubscribed(InventoryFlowRuntime::Model());
}

void GameController::ChooseControls() {
    // A control that is still valid is kept; otherwise one is made for the present input type.
    if (!Control::IsInitialized() || !Control::IsControlValid())
        Control::Init(ControlUtils::GetCurrentInputType(), Control::ButtonIcons());
}

void GameController::StartPages(Component& root) {
    auto* pages = Scenes::FindFirst<UIController>(Include::Inactive);
    if (!pages) return Log::Error("[GameController] UIController was not found in the scene");
    pages->Init();
    pages->InitPages();
    // Nobody expects an advertisement for something on the page before, least of all over a question.
    UIController::PageOpened.Add(&root, [](UIPage*, std::type_index) { AdsManager::StopWaiting(); });
    AdsManager::Loading.Add(&root, [] { FloatTips::Show(LanguageTable::Get("text_ad_loading")); });
    AdsManager::NoneAvailable.Add(&root, [] { FloatTips::Show(LanguageTable::Get("text_ad_not_ready")); });
}

// The world and the pages tell what has happened or is wanted; who comes next is decided here.
void GameController::ListenToRuns() {
    // A null world leaves the music as it is, while a world without a clip of its own passes null
    // on and gets the fallback tune.
    LevelController::RunBegan.Add(this, [](WorldData* world) {
        if (world) PlayCustomMusic(world->UniqueWorldMusicClip());
    });
    LevelController::Won.Add(this, &GameController::LevelComplete);
    LevelController::Lost.Add(this, &GameController::OnLevelFailded);
    UILogin::MenuWanted.Add(this, &GameFlowService::EnterMenuAfterLogin);
    MainMenuFlowService::RunWanted.Add(this, &GameFlowService::LeaveMenuForWantedRun);
    PausePanel::MenuWanted.Add(this, &GameController::OnLevelExit);
    GameOverFlowController::ReviveWanted.Add(this, &GameFlowService::ReviveAfterGameOver);
    GameOverFlowController::FailPanelWanted.Add(this, &GameFlowService::OpenFailPanel);
    FailPanelFlowController::MenuWanted.Add(this, &GameController::OnFailPanelClosed);
    UIComplete::MenuWanted.Add(this, &GameController::OnLevelCompleteClosed);
}

// Runs as long as the component does. It waits in unscaled time, so a time scale of 0 does not
// hold it up. After a notice it waits 4 seconds and then 1 more before asking again, so two
// notices are at least 5 seconds apart.
Routine GameController::TellAboutSaves() {
    constexpr float SecondsToRead = 4;
    while (true) {
        co_await UnscaledSeconds(1);
        std::string text = SaveController::TakeNotice();
        if (text.empty()) continue;
        // The notice is a key for the language table, not the text to show.
        FloatTips::Show(LanguageTable::Get(text), SecondsToRead);
        co_await UnscaledSeconds(SecondsToRead);
    }
}

// The try-out offer and the gift pack are dealt with before ShowLevelComplete, whose page opens
// only later, in the overlay's callback.
void GameController::LevelComplete(int experience) {
    RolePuzzleTrackRuntime::ReportSuccess();
    WeaponTryOutSessionService::OfferAfterVictory();
    GiftPackAfterLevelRuntime::NotifyLevelCompletedFromLevelController();
    GameFlowService::ShowLevelComplete(experience);
}

void GameController::OnLevelExit() {
    RolePuzzleTrackRuntime::ReportEscape();
    GameFlowService::ExitToMenu();
}

// Reports nothing to the puzzle track: OnLevelFailded has already told it of the death, and an
// escape on top would contradict that.
void GameController::OnFailPanelClosed() {
    Overlay::Show(Overlay::UsualSeconds, [] {
        GameFlowService::ExitToMenu();
        Overlay::Hide(Overlay::UsualSeconds);
    });
}

void GameController::OnLevelFailded() {
    RolePuzzleTrackRuntime::ReportDeath();
    GameFlowService::ShowGameOver();
}

// ShowLevelComplete has only gained the experience; it is applied here, when the page closes. If
// the game is closed while the page is still open, SettleLastRun makes the same two calls at the
// next start.
void GameController::OnLevelCompleteClosed() {
    WeaponTryOutSessionService::TryRestoreAfterRun();
    ExperienceController::ApplyExperience();
    Overlay::Show(Overlay::UsualSeconds, [] {
        UIController::HidePage<UIComplete>();
        // Saved before the load, so that the save holds the experience just applied.
        SaveController::Save(true, false);
        Scenes::Load("Game");
        Overlay::Hide(Overlay::UsualSeconds);
    });
}

// The saved level is raised before OnLevelCompleteClosed, which writes the save and loads the
// scene. LevelComplete is passed over, so no experience is gained.
void GameController::NextLevelDev() {
    GiftPackAfterLevelRuntime::NotifyLevelCompletedFromLevelController();
    LevelController::IncreaseLevelInSave();
    OnLevelCompleteClosed();
}

void GameController::PrevLevelDev() {
    LevelController::DecreaseLevelInSaveDev();
    OnLevelCompleteClosed();
}

void GameController::PlayCustomMusic(AudioClip* music) {
    // These resources are tried in turn and come before the settings' own DefaultBGM. With no clip
    // given and only "LevelBGM" present, that one plays. Once a clip is found, nothing more is
    // loaded.
    for (const char* name : {"DefaultBGM", "LevelBGM", "BackgroundMusic"})
        if (!music) music = Resources::Load<AudioClip>(name);
    GameSettings* settings = GameSettings::GetSettings();
    if (!music && settings) music = settings->DefaultBGM();
    static bool wasMissed = false;
    // The exchange sets the flag at the first miss, so the warning is logged once per process.
    // When music was found the exchange is not reached and the flag stays as it was.
    if (!music && !std::exchange(wasMissed, true))
        Log::Warning(
            "[Audio] 背景音乐未播放：当前 World 的 Unique World Music Clip 未配置，且未设置默认 BGM。请在 Game "
            "Settings 的 Default BGM 中指定一首音乐，或在 Levels Database 的 World Data 中为每个世界指定 Unique "
            "World Music Clip。");
    Music::Play(music);
}

// The shared game state goes too, which is why a replay keeps its own copy outside it.
void GameController::OnDestroyed() {
    LevelController::Unload();
    PoolManager::ReturnEverything();
    GameMVCContext::Clear();
}

}
