/*
 * Clears a series of tower floors on one shared save and checks after each where the tower stands.
 */
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

class TowerRulesTest : public GameTest {};

TEST_F(TowerRulesTest, NoFloorThatWasReachedIsLost) {
    WriteTable("TrialLevel", "ID\n10001\n10002\n10003\n");
    LevelSave& save = LevelSave::Get();
    // Order matters: once 10003 is reached, clearing 10001 again must not lead back to 10002, and
    // clearing 10003 stays there for want of a next floor.
    struct {
        int floor;
        bool isSwept;
        int standsAt;
    } runs[] = {{10001, false, 10002}, {10001, true, 10002},  {10002, false, 10003},
                {10001, false, 10003}, {10003, false, 10003}, {10001, false, 10003}};
    for (const auto& [floor, isSwept, standsAt] : runs) {
        TrialLevelFlowService::ApplyTrialChallengeProgressAfterClear(save, floor, isSwept);
        EXPECT_EQ(save.TrialChallengeRowId, standsAt) << "after " << floor << (isSwept ? ", swept" : "");
    }
}

}
