#include "game/rules/campaign/TrialLevelFlowService.h"

#include <set>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using Engine::Log;

namespace {

std::set<int> Floors() {
    std::set<int> ids;
    for (const TrialLevelTableRow* row : TrialLevelTable::EnumerateRows())
        if (row->Id > 0) ids.insert(row->Id);
    return ids;
}

}

int TrialLevelFlowService::ResolveTrialLevelIdToLoad(int savedRowId) {
    if (savedRowId > 0) {
        if (TrialLevelTable::Get(savedRowId)) return savedRowId;
        Log::Warning("[TrialLevel] TrialChallengeRowId={} 在 TrialLevel 表中不存在，回退默认关 {}。", savedRowId,
                     DefaultTrialLevelRowId);
    }
    std::set<int> floors = Floors();
    return floors.empty() || floors.contains(DefaultTrialLevelRowId) ? DefaultTrialLevelRowId : *floors.begin();
}

int TrialLevelFlowService::GetNextTrialLevelRowIdAfter(int completedId) {
    std::set<int> floors = Floors();
    auto completed = floors.find(completedId);
    return completed == floors.end() || std::next(completed) == floors.end() ? completedId : *std::next(completed);
}

void TrialLevelFlowService::ApplyTrialChallengeProgressAfterClear(LevelSave& save, int clearedTrialCsvId,
                                                                  bool skipBecauseSweep) {
    if (clearedTrialCsvId <= 0 || skipBecauseSweep) return;
    save.TrialChallengeRowId = GetNextTrialLevelRowIdAfter(clearedTrialCsvId);
    SaveController::MarkAsSaveIsRequired();
}

}
