#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

class TowerRulesTest : public GameTest {};

TEST_F(TowerRulesTest, NoFloorThatWasReachedIsLost) {
    WriteTable("TrialLevel", "ID\n10001\n10002\n10003\n");
    LevelSave& save = LevelSave::Get();
    struct {
        int floor;
        bool isSwept;
        int standsAt, beaten;
    } runs[] = {
        {10001, false, 10002, 1}, {10002, false, 10003, 2}, {10001, false, 10003, 2},
        {10001, true, 10003, 2},  {10002, true, 10003, 2},  {10003, false, 10003, 3},  // the last one can be swept, too
        {10001, false, 10003, 3},
    };
    EXPECT_EQ(TrialLevelFlowService::CountBeatenFloors(), 0);
    for (const auto& [floor, isSwept, standsAt, beaten] : runs) {
        TrialLevelFlowService::ApplyTrialChallengeProgressAfterClear(save, floor, isSwept);
        EXPECT_EQ(save.TrialChallengeRowId, standsAt) << "after " << floor << (isSwept ? ", swept" : "");
        EXPECT_EQ(TrialLevelFlowService::CountBeatenFloors(), beaten);
    }
}

}
