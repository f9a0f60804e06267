/*
 * Keeps a tower run in two places: the session mode in the game state tells that a floor is being
 * played, while the save holds the floor and the tickets at stake, so that both outlast a closed
 * game. Beginning a run sets mode and floor, and paying moves tickets from the inventory to the
 * stake. The end clears the stake, or hands it back if the run was interrupted. The order of
 * floors comes from the table, by ascending id.
 */
#include "game/rules/campaign/TrialLevelFlowService.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Paid for the floor that is being played.
struct TrialTicketsSave : ISaveObject {
    int AtStake = 0;
    BOOST_DESCRIBE_CLASS(TrialTicketsSave, (), (AtStake), (), ())
};

int& SavedStake() { return SaveController::GetSaveObject<TrialTicketsSave>("trial_tickets").AtStake; }

}

bool TrialLevelFlowService::IsTowerRun() {
    return GameMVCContext::EnsureGameState().SessionMode == LevelSessionMode::TrialChallenge;
}

void TrialLevelFlowService::BeginTowerRun(int floorId) {
    GameMVCContext::EnsureGameState().SessionMode = LevelSessionMode::TrialChallenge;
    LevelSave::Get().ActiveTrialChallengeRowId = floorId;
}

// The stake stays as it is here; OnRunEnded or ForgetInterruptedRun settles it.
void TrialLevelFlowService::LeaveTower() {
    GameStateModel& state = GameMVCContext::EnsureGameState();
    state.SessionMode = LevelSessionMode::Campaign;
    state.NextLoadTrialLevelCsvId = 0;
    state.SkipTrialProgressAfterClear = state.TrialSweepSkipCombat = false;
    state.TrialTowerPrivilegeAutoOpenChest = state.TrialTowerPrivilegeChestBonus = false;
    LevelSave::Get().ActiveTrialChallengeRowId = 0;
}

std::vector<int> TrialLevelFlowService::SortedFloors() {
    std::vector<int> ids;
    for (const TrialLevelTableRow* row : TrialLevelTable::EnumerateRows())
        if (row->Id > 0) ids.push_back(row->Id);
    // The callers need this order: one uses a binary search, another takes the neighbour as the
    // next floor.
    std::ranges::sort(ids);
    return ids;
}

int TrialLevelFlowService::ResolveTrialLevelIdToLoad(int savedRowId) {
    if (savedRowId > 0) {
        if (TrialLevelTable::Get(savedRowId)) return savedRowId;
        Log::Warning("[TrialLevel] TrialChallengeRowId={} 在 TrialLevel 表中不存在，回退默认关 {}。", savedRowId,
                     DefaultTrialLevelRowId);
    }
    std::vector<int> floors = SortedFloors();
    // An empty table also yields the default id, because front() needs at least one floor.
    bool hasDefault = floors.empty() || std::ranges::binary_search(floors, DefaultTrialLevelRowId);
    return hasDefault ? DefaultTrialLevelRowId : floors.front();
}

int TrialLevelFlowService::GetNextTrialLevelRowIdAfter(int completedId) {
    std::vector<int> floors = SortedFloors();
    auto completed = std::ranges::find(floors, completedId);
    // An id that isn't in the table comes back unchanged, like that of the last floor.
    return completed == floors.end() || std::next(completed) == floors.end() ? completedId : *std::next(completed);
}

void TrialLevelFlowService::ApplyTrialChallengeProgressAfterClear(LevelSave& save, int clearedTrialCsvId,
                                                                  bool skipBecauseSweep) {
    if (clearedTrialCsvId <= 0 || skipBecauseSweep) return;
    // The larger id is the further floor. With floors 10001 to 10003 and 10003 saved, winning
    // 10001 compares 10002 with 10003 and keeps 10003. The saved id is resolved first, since one
    // without a row could otherwise win the comparison.
    save.TrialChallengeRowId =
        std::max(GetNextTrialLevelRowIdAfter(clearedTrialCsvId), ResolveTrialLevelIdToLoad(save.TrialChallengeRowId));
    SaveController::MarkAsSaveIsRequired();
}

int TrialLevelFlowService::TrialPrivilegeItemId() {
    return GlobeTable::GetValue(GlobeTable::TowerTicketItem, 10000013);
}

void TrialLevelFlowService::PayTickets(int count) {
    // Replaces the old stake instead of adding to it, so it covers one run.
    SavedStake() = count;
    InventoryFlowRuntime::Model().UpdateItem(TrialPrivilegeItemId(), -count);
    SaveController::MarkAsSaveIsRequired();
}

int TrialLevelFlowService::TicketsAtStake() { return SavedStake(); }

void TrialLevelFlowService::OnRunEnded() { SavedStake() = 0; }

void TrialLevelFlowService::ForgetInterruptedRun(LevelSave& save) {
    save.ActiveTrialChallengeRowId = 0;
    // The stake is zeroed as it is read, so a second call gives back nothing more.
    InventoryFlowRuntime::Model().UpdateItem(TrialPrivilegeItemId(), std::exchange(SavedStake(), 0));
}

}
