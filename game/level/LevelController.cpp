/*
 * Answers as a controller with no level running: loading, exit, outcome and save calls do nothing,
 * and the queries give fixed neutral values. The exception is what the last level brought in.
 * Those three getters read LevelRewardSessionService, which makes that service the one source for
 * the totals.
 */
#include "game/level/LevelController.h"

#include "game/level/loot/LevelRewardSessionService.h"

namespace Tolvane {

void LevelController::Init() {}
void LevelController::EnsureLevelSaveReady() {}
void LevelController::CreateLevelObject() {}
// Null, so whoever wants the player from here must check the result first.
CharacterBehaviour* LevelController::SpawnPlayer() { return nullptr; }
void LevelController::Unload() {}

void LevelController::LoadCurrentLevel() {}
void LevelController::LoadLevel(int, int) {}
// The callback is not called, so no later step may depend on it.
void LevelController::ActivateLevel(std::function<void()>) {}
void LevelController::UnloadLevel() {}
void LevelController::ReloadRoom() {}
void LevelController::SetPendingTrialLevelId(int) {}
void LevelController::SetPendingRuntimeLevelResources(std::string_view, std::string_view) {}
void LevelController::ClearPendingRuntimeLevelResources() {}
void LevelController::LoadCurrentLevelWithRuntimeResources(std::string_view, std::string_view) {}

int LevelController::LastLevelMoneyCollected() { return LevelRewardSessionService::CollectedCoins(); }
int LevelController::LastLevelDiamondsCollected() { return LevelRewardSessionService::CollectedDiamonds(); }
// Passed on by reference without a copy here. A caller that wants to keep the list as it is now
// should copy it.
const std::vector<Engine::Ref<WeaponData>>& LevelController::LastLevelWeaponsCollected() {
    return LevelRewardSessionService::CollectedWeapons();
}

void LevelController::OnEnemyKilled(BaseEnemyBehavior*) {}
void LevelController::ActivateExit() {}
void LevelController::EnableManualExitActivation() {}
void LevelController::DisableManualExitActivation() {}
// False makes the current room count as the last one.
bool LevelController::DoesNextRoomExist() { return false; }
void LevelController::OnPlayerExitLevel() {}

void LevelController::OnLevelCompleted() {}
void LevelController::ScheduleDeathUI() {}
void LevelController::OnPlayerDied() {}
void LevelController::OnLevelFailed() {}
void LevelController::ReviveCharacter() {}
void LevelController::CloseTrialChallengeSessionAfterOutcome(bool) {}
int LevelController::ResolveCurrentLevelStatsId() { return 0; }

// This and the other pick-up calls leave the totals alone; the getters above take them from the
// reward session.
void LevelController::OnCoinPicked(int) {}
void LevelController::OnDiamondPicked(int) {}
void LevelController::OnRewardedCoinPicked(int) {}
void LevelController::OnRewardedDiamondPicked(int) {}
void LevelController::OnWeaponCardPicked(WeaponData*, bool) {}
void LevelController::SubtractLastLevelMoneyCollected(int) {}
void LevelController::SubtractLastLevelDiamondsCollected(int) {}

void LevelController::IncreaseLevelInSave() {}
void LevelController::DecreaseLevelInSaveDev() {}
void LevelController::NextLevelDev() {}
void LevelController::PrevLevelDev() {}
void LevelController::SyncLevelStateModel() {}
void LevelController::LogLevelSaveProgress(std::string_view) {}

// Empty for all arguments, so the result must not be indexed by the number of parts asked for.
std::vector<int> LevelController::SplitIntEqually(int, int) { return {}; }
void LevelController::DistributeRewardBetweenRooms() {}
void LevelController::AppendTrialDropPoolRewardsToLastRoom(int) {}
// The row is not read, so null is accepted, and the list that comes back is empty.
std::vector<int> LevelController::ResolveTrialPassBoxLootChestDropPoolIds(const TrialLevelTableRow*) { return {}; }

void LevelController::TryDropLootChest() {}
void LevelController::CompleteTrialSweepChallengeInstantly() {}

}
