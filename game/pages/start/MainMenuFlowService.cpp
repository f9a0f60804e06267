/*
 * Gathers the lobby's numbers for display and starts runs, either of the campaign or of the trial
 * tower. Both starts first pass MayStart, then run the caller's operation, prepare the save and
 * the game state, drop a test room and end in Begin. Begin must come last, as it raises RunWanted
 * at once in the game scene and loads that scene otherwise.
 */
#include "game/pages/start/MainMenuFlowService.h"

#include "engine/scene/Scenes.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/framework/Overlay.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponTryOutSessionService.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::size_t LevelsOfALoopedWorld = 6;

LevelSave& Campaign() { return LevelSave::Get(); }

// Levels begin at their first room.
void ForgetTestRoom() {
    // A negative index means no test room is set, so there is nothing to save.
    if (Campaign().TestRoomIndex < 0) return;
    Campaign().TestRoomIndex = -1;
    SaveController::Save(true, false);
}

// Two fingers may press in one frame, and keys know nothing of the black layer; whoever has pressed is on his way.
bool MayStart() { return !Overlay::CatchesPresses() && InventoryCapacityGuard::CheckWeaponsTabOrPrompt(); }

void Begin() {
    GameStateModel& state = GameMVCContext::EnsureGameState();
    bool isInGameScene = Scenes::ActiveName() == "Game";
    // Set before the scene loads, so that it is in place by then; when the game scene is already
    // active, RunWanted is raised instead.
    state.ShouldAutoStartOnGameSceneLoad = !isInGameScene;
    if (isInGameScene) MainMenuFlowService::RunWanted.Raise();
    else MainMenuFlowService::LoadGameScene();
}

}

MainMenuDisplayState MainMenuFlowService::BuildDisplayState() {
    MainMenuDisplayState state;
    state.Coins = CurrencyController::Get(CurrencyType::Coins);
    state.Diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    state.Experience = ExperienceController::GetXpPointsForDisplay();
    state.Level = ExperienceController::CurrentLevel();
    state.NextLevelExperience = ExperienceController::GetXpSpanForDisplay();
    const LevelSave& campaign = Campaign();
    state.WorldIndex = campaign.WorldIndex;
    state.LevelIndex = campaign.LevelIndex;
    LevelsDatabase* levels = LevelController::LevelsDatabase();
    // Without the database the currencies and the campaign position are still returned, and the
    // boss and loop fields keep their defaults.
    if (!levels) return state;
    auto level = levels->GetLevel(campaign.WorldIndex, campaign.LevelIndex);
    state.IsBossLevel = level && level->Type() == LevelType::Boss;
    const WorldData* world = levels->GetWorld(campaign.WorldIndex);
    if (world && world->Levels().size() >= LevelsOfALoopedWorld && world->LoopCount() > 0) {
        state.ShowMainCampaignLoopText = true;
        state.MainCampaignLoopTotal = world->LoopCount();
        // Stored loops count from 0 and are shown from 1: a count of 2 shows as 3. A negative
        // count is taken as 0.
        state.MainCampaignLoopCurrent = std::max(campaign.MainCampaignLoopCount, 0) + 1;
    }
    return state;
}

void MainMenuFlowService::LoadGameScene() {
    Overlay::Show(Overlay::UsualSeconds, [] {
        Scenes::Load("Game");
        Overlay::Hide(Overlay::UsualSeconds);
    });
}

void MainMenuFlowService::StartGameFromMainMenu(const std::function<void()>& beforeStart) {
    if (!MayStart()) return;
    if (beforeStart) beforeStart();
    TrialLevelFlowService::LeaveTower();
    ForgetTestRoom();
    Begin();
}

void MainMenuFlowService::StartTrialChallengeFromMainMenu(const TrialStart& start) {
    if (!MayStart()) return;
    if (start.beforeStart) start.beforeStart();
    WeaponTryOutSessionService::ClearPendingForNonCampaignSession();
    LevelSave& campaign = Campaign();
    // A row the caller names is used if the table has it. With 0 or an unknown id, the row is
    // resolved from the campaign's stored one, which is read after beforeStart has run.
    int row = start.rowId > 0 && TrialLevelTable::Get(start.rowId)
                  ? start.rowId
                  : TrialLevelFlowService::ResolveTrialLevelIdToLoad(campaign.TrialChallengeRowId);
    campaign.RuntimeLevelPackResourcePath.clear();
    campaign.RuntimeEnemyDatabaseResourcePath.clear();
    SaveController::MarkAsSaveIsRequired();
    TrialLevelFlowService::BeginTowerRun(row);
    GameStateModel& state = GameMVCContext::EnsureGameState();
    // Both flags are written on each tower start, so a sweep doesn't carry over to a later tower
    // run that is played.
    state.SkipTrialProgressAfterClear = state.TrialSweepSkipCombat = start.isSweep;
    state.TrialTowerPrivilegeAutoOpenChest = start.opensChestByItself;
    state.TrialTowerPrivilegeChestBonus = start.hasChestBonus;
    LevelController::SetPendingTrialLevelId(row);
    ForgetTestRoom();
    Begin();
}

}
