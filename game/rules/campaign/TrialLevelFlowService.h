#pragma once

#include <vector>

namespace Tolvane {

struct LevelSave;

// Whether a floor of the tower is being played, which one comes next, and what its privileges cost.
class TrialLevelFlowService {
public:
    static constexpr int DefaultTrialLevelRowId = 10001;

    // True from the tap that starts a floor until its outcome.
    static bool IsTowerRun();
    // Said by the lobby, and again by the level that loads, since a new scene knows of no run.
    static void BeginTowerRun(int floorId);
    // Takes all privileges back.
    static void LeaveTower();

    static std::vector<int> SortedFloors();  // from the lowest up
    // The saved floor; else the first one.
    static int ResolveTrialLevelIdToLoad(int savedRowId);
    // The last floor is followed by itself.
    static int GetNextTrialLevelRowIdAfter(int completedId);
    // Who wins an old floor again stays where he is. Floors that were swept instead of played don't count.
    static void ApplyTrialChallengeProgressAfterClear(LevelSave& save, int clearedTrialCsvId, bool skipBecauseSweep);

    static int TrialPrivilegeItemId();  // the ticket
    static void PayTickets(int count);  // for a run that begins
    static int TicketsAtStake();        // paid for this run, and lost when it is left
    static void OnRunEnded();
    // When the game was closed in the middle of a floor its tickets come back.
    static void ForgetInterruptedRun(LevelSave& save);
};

}
