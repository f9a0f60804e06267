#pragma once

namespace Tolvane {

struct LevelSave;

// Which floor of the tower comes next.
class TrialLevelFlowService {
public:
    static constexpr int DefaultTrialLevelRowId = 10001;

    // The saved floor; else the first one.
    static int ResolveTrialLevelIdToLoad(int savedRowId);
    // The last floor is followed by itself.
    static int GetNextTrialLevelRowIdAfter(int completedId);
    // Floors that were swept instead of played don't count.
    static void ApplyTrialChallengeProgressAfterClear(LevelSave& save, int clearedTrialCsvId, bool skipBecauseSweep);
};

}
