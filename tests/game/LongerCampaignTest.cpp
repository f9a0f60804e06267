#include <gtest/gtest.h>

#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int LevelsInRound = LevelController::MainCampaignLevelsPerCycle;

// Saves of a time when the campaign had three worlds, in the campaign as it is shipped.
class LongerCampaignTest : public testing::Test {
protected:
    LongerCampaignTest() {
        StartContentEngine();
        SaveCrypto::Init();
        SaveController::Init(0, true);
        GameSettings::GetSettings()->Init();
        LevelController::Init();
    }
    ~LongerCampaignTest() override { Application::Stop(); }

    static void LoadOldSave(int world, int level, int round) {
        LevelSave& save = LevelSave::Get();
        save = {};
        save.WorldIndex = world;
        save.LevelIndex = level;
        save.MainCampaignLoopCount = save.DropPoolChallengeSegmentIndex = round;
        DynamicDifficultySave::Get().Entries = {{save.CampaignLevelKey(), 2}};
    }
    // As its enemies tell, whose level is the number of the stage.
    static int Stage() {
        const LevelSave& save = LevelSave::Get();
        return LevelController::LevelsDatabase()->GetLevel(save.WorldIndex, save.LevelIndex)->EnemiesLevel();
    }
};

}

TEST_F(LongerCampaignTest, WhoeverWasOnTheWayGoesOnAtTheSameStage) {
    constexpr int Rounds[] = {1, 2, 10}, Stages = 78;
    for (int timesPlayedThrough : {0, 1})
        for (int stage = 0, world = 0; world < 3; ++world)
            for (int round = 0; round < Rounds[world]; ++round)
                for (int level = 0; level < LevelsInRound; ++level) {
                    ++stage;
                    SCOPED_TRACE(fmt::format("{}-{}, round {}", world + 1, level + 1, round + 1));
                    LoadOldSave(world + 3 * timesPlayedThrough, level, round);
                    ASSERT_EQ(Stage(), stage);
                    EXPECT_EQ(LevelSave::Get().WorldIndex / 6, timesPlayedThrough);
                    EXPECT_EQ(DynamicDifficultySave::Get().GetFailStreak(LevelSave::Get().CampaignLevelKey()), 2);
                    // The save remembers this number for the tasks.
                    int rememberedForTasks = (world + 1) * 1000 + (round + 1) * 10 + level + 1;
                    EXPECT_TRUE(LevelController::ResolveCurrentLevelStatsId() == rememberedForTasks ||
                                timesPlayedThrough > 0);
                    LevelController::IncreaseLevelInSave();
                    EXPECT_EQ(Stage(), stage % Stages + 1);
                }
}

}
