/*
 * Leads a run on from the last kill in a room to the next room, to victory or to defeat, and books
 * what the hero picks up. A kill may open the exits, leaving moves currentRoomIndex on, and then
 * either EnterNextRoom swaps the rooms behind the overlay or OnLevelCompleted settles the level.
 * Death goes through a short delay to OnPlayerDied, from which ReviveCharacter can lead back into
 * the same room. Pickups go to LevelRewardSessionService and are claimed on victory, apart from
 * the rewarded ones, which are paid at once.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/input/Control.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/signs/GameDropHintService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// ---- from room to room ----

void LevelController::OnEnemyKilled(BaseEnemyBehavior*) {
    if (ActiveRoom::AreAllEnemiesDeadForChestPickup()) ActiveRoom::RefreshChestPickupEffects();
    // With manual activation on, a cleared room stays shut until someone calls ActivateExit
    // directly.
    if (!manualExitActivation) ActivateExit();
}

void LevelController::EnableManualExitActivation() { manualExitActivation = true; }
void LevelController::DisableManualExitActivation() { manualExitActivation = false; }

// May be called at any time, as it returns until the enemies are dead and the boss requirement is
// met. A room without exit points has no gate to walk through, so the hero leaves at once.
void LevelController::ActivateExit() {
    if (!ActiveRoom::AreAllEnemiesDead() || !ActiveRoom::IsBossClearRequirementSatisfied()) return;
    if (ActiveRoom::ExitPoints().empty()) {
        AudioController::PlaySound(AudioController::AudioClips().complete);
        return OnPlayerExitLevel();
    }
    for (const Ref<ExitPointBehaviour>& exit : ActiveRoom::List<ExitPointBehaviour>(ActiveRoom::ExitPoints()))
        if (exit) exit->OnExitActivated();
}

// The check of isLevelLoaded comes first and keeps currentLevelData from being read before a load.
// With 3 rooms, index 1 gives 2 < 3, true, and index 2 gives 3 < 3, false.
bool LevelController::DoesNextRoomExist() {
    return isLevelLoaded && currentRoomIndex + 1 < static_cast<int>(currentLevelData->Rooms().size());
}

// One activated exit is enough. The gate lowers its own flag when the hero walks in, before it
// reports that he leaves.
bool LevelController::IsLastRoomWon() {
    auto isOpen = [](const Ref<ExitPointBehaviour>& exit) { return exit && exit->IsExitActivated(); };
    return !DoesNextRoomExist() && std::ranges::any_of(ActiveRoom::ExitPoints(), isOpen);
}

void LevelController::OnPlayerExitLevel() {
    // Leaving counts once, even if a second exit reports it, and a dead hero can't leave. Without
    // this the index would move on twice and a room would be skipped.
    if (isExitEntered || CharacterBehaviour::IsDead()) return;
    isExitEntered = true;
    AdsManager::StopWaiting();  // for something in this room
    DynamicDifficultyService::OnRoomCleared();
    if (characterBehaviour) characterBehaviour->SetAttackingAllowed(false);
    ActiveRoom::EmptyOpenedChests();
    Drop::AutoCollect();
    OnPlayerExitLevelEvent.Raise();
    if (characterBehaviour) characterBehaviour->MoveForwardAndDisable(Overlay::UsualSeconds);
    Control::DisableMovementControl();

    // Has to be asked before the index moves. With 3 rooms and index 1 there is a next room; asked
    // after the increment, 2 + 1 < 3 would be false and the level would end a room early.
    bool isLastRoom = !DoesNextRoomExist();
    ++currentRoomIndex;
    SyncLevelStateModel();
    currentLevelData->OnRoomLeaved();
    if (!isLastRoom) return Overlay::Show(Overlay::UsualSeconds, &LevelController::EnterNextRoom);
    // After the last room the index equals the number of rooms, so listeners get 3 for a level of
    // 3. In the other case EnterNextRoom raises the event.
    RoomReached.Raise(currentRoomIndex);
    OnLevelCompleted();
}

// Behind the black screen.
void LevelController::EnterNextRoom() {
    // The old room, the hero and the mesh are put away before LoadRoom builds the new one.
    // BeginFight is asked for after the mesh has been reset, so that it belongs to the new room.
    FloatTips::EndWhatWasRead();
    RoomReached.Raise(currentRoomIndex);
    ActiveRoom::Unload();
    if (characterBehaviour) characterBehaviour->Disable();
    NavMeshController::Reset();
    LoadRoom(currentRoomIndex);
    NavMeshController::InvokeOrSubscribe(&LevelController::BeginFight);
    Overlay::RiseFromBlack();
}

// ---- victory ----

void LevelController::OnLevelCompleted() {
    isGameplayActive = false;
    SyncLevelStateModel();
    DynamicDifficultyService::OnLevelCompleted();
    // This and the next line are read before the save moves to the next level and before the tower
    // is left, because both change afterwards.
    int statsId = ResolveCurrentLevelStatsId();
    bool isCampaign = !TrialLevelFlowService::IsTowerRun();
    // Holds the level for the rest of the method, even if a listener of Won puts another one in
    // currentLevelData.
    std::shared_ptr<LevelData> level = currentLevelData;
    int experience = level->XPAmount();  // as promised for this round; the next one may begin now
    LevelRewardSessionService::ClaimCollectedRewards();
    WeaponsController::AddCards(level->GetCardsReward());
    if (statsId > 0) MainTaskService::Report(MainTaskEventType::LevelCompleted, statsId, 0);
    TryDropLootChest(*level);
    // A tower floor leaves the campaign's position where it was.
    if (isCampaign) IncreaseLevelInSave();
    Won.Raise(experience);  // whoever describes the victory asks for the floor, so the tower is left behind it
    level->OnLevelCompleted();
    CloseTrialChallengeSessionAfterOutcome(true);
    SaveController::Save(true, false);  // all of it, before the page comes
}

// Does nothing outside the tower. Progress is applied while the run is still open, as it needs the
// row id of the active floor, and after a defeat the caller passes false to leave the row as it
// is.
void LevelController::CloseTrialChallengeSessionAfterOutcome(bool advanceChallengeRowOnClear) {
    if (!TrialLevelFlowService::IsTowerRun()) return;
    if (advanceChallengeRowOnClear)
        TrialLevelFlowService::ApplyTrialChallengeProgressAfterClear(
            Save(), Save().ActiveTrialChallengeRowId, GameMVCContext::EnsureGameState().SkipTrialProgressAfterClear);
    TrialLevelFlowService::LeaveTower();
    TrialLevelFlowService::OnRunEnded();
    SaveController::Save(true);
}

// ---- defeat and revive ----

Routine LevelController::ShowDeathLater() {
    // Unscaled time keeps the wait at 0.6 seconds even if the game is slowed or paused.
    co_await UnscaledSeconds(0.6f);
    OnPlayerDied();
}

void LevelController::ScheduleDeathUI() {
    if (characterBehaviour) characterBehaviour->StartRoutine(ShowDeathLater());
}

void LevelController::OnPlayerDied() {
    Log::Info("[LevelController] OnPlayerDied 已执行（0.5 秒延迟后）。");
    // The run may have ended during the delay, by a victory for instance, and then no defeat may
    // follow it.
    if (!isGameplayActive) return Log::Warning("[LevelController] IsGameplayActive 已为 false，跳过死亡界面。");
    isGameplayActive = false;
    SyncLevelStateModel();
    OnPlayerDiedEvent.Raise();
    Control::DisableMovementControl();
    Lost.Raise();
}

void LevelController::OnLevelFailed() {
    if (currentLevelData) currentLevelData->OnLevelFailed();
}

void LevelController::ReviveCharacter() {
    if (!characterBehaviour || !isLevelLoaded) return;
    Vector3 spawnPoint = CurrentRoom().SpawnPoint();
    characterBehaviour->SetPosition(spawnPoint);
    // Must be true again, or the next death would be turned away by the check in OnPlayerDied.
    isGameplayActive = true;
    SyncLevelStateModel();
    characterBehaviour->Reload(true);
    characterBehaviour->Activate(false);
    characterBehaviour->SetPosition(spawnPoint);
    characterBehaviour->ResetDetector();
    // A duration of zero or less means that he comes back without protection.
    if (levelSettings->InvulnerabilityAfrerReviveDuration() > 0)
        characterBehaviour->MakeInvulnerable(levelSettings->InvulnerabilityAfrerReviveDuration());
    Control::EnableMovementControl();
    // A room without a gate may have been cleared by what he had thrown before he fell.
    if (ActiveRoom::ExitPoints().empty()) ActivateExit();
}

// ---- what the hero picks up ----

void LevelController::OnCoinPicked(int amount) {
    // Only registered for now: the coins become the player's when OnLevelCompleted claims the
    // session's rewards.
    RolePuzzleTrackRuntime::AddAction(EventAction::LevelDrop);
    LevelRewardSessionService::RegisterCollectedCoins(amount);
    ShowObtainedCurrency(CurrencyType::Coins, amount);
}

void LevelController::OnDiamondPicked(int amount) {
    RolePuzzleTrackRuntime::AddAction(EventAction::LevelDrop);
    LevelRewardSessionService::RegisterCollectedDiamonds(amount);
    ShowObtainedCurrency(CurrencyType::Diamonds, amount);
}

void LevelController::OnRewardedCoinPicked(int amount) {
    // Never read, but it lives to the end of the method and so is still held while the currency is
    // added.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::AdPurchase);
    CurrencyController::Add(CurrencyType::Coins, amount);
    // Noted as paid, apart from the collected coins, since Add has already given the amount to the
    // player.
    LevelRewardSessionService::RegisterPaid(CurrencyType::Coins, amount);
    ShowObtainedCurrency(CurrencyType::Coins, amount);
}

void LevelController::OnRewardedDiamondPicked(int amount) {
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::AdPurchase);
    CurrencyController::Add(CurrencyType::Diamonds, amount);
    LevelRewardSessionService::RegisterPaid(CurrencyType::Diamonds, amount);
    ShowObtainedCurrency(CurrencyType::Diamonds, amount);
}

// An amount of zero or less shows no hint, but listeners are still told to refresh the balance.
void LevelController::ShowObtainedCurrency(CurrencyType type, int amount) {
    if (amount > 0) GameDropHintService::ShowObtainedItem(CurrencyController::ItemIdOf(type), amount);
    BalanceChanged.Raise();
}

void LevelController::OnWeaponCardPicked(WeaponData* weapon, bool isFragment) {
    LevelRewardSessionService::RegisterCollectedWeapon(weapon, isFragment);
}

int LevelController::LastLevelMoneyCollected() { return LevelRewardSessionService::CollectedCoins(); }
int LevelController::LastLevelDiamondsCollected() { return LevelRewardSessionService::CollectedDiamonds(); }
const std::vector<Ref<WeaponData>>& LevelController::LastLevelWeaponsCollected() {
    return LevelRewardSessionService::CollectedWeapons();
}
// Takes the amount from the session's count only. No event is raised here, so a display of the
// balance isn't told.
void LevelController::SubtractLastLevelMoneyCollected(int amount) {
    LevelRewardSessionService::SubtractCollectedCoins(amount);
}
void LevelController::SubtractLastLevelDiamondsCollected(int amount) {
    LevelRewardSessionService::SubtractCollectedDiamonds(amount);
}

}
