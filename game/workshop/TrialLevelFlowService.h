#pragma once

namespace Tolvane {

struct LevelSave;

// Which floor of the trial tower comes next.
class TrialLevelFlowService {
public:
    static int ResolveTrialLevelIdToLoad(int trialChallengeRowId) { return trialChallengeRowId; }
    static void ApplyTrialChallengeProgressAfterClear(LevelSave& /*save*/, int /*clearedRowId*/, bool /*skipProgress*/) {}
};

}
