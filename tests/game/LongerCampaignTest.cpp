#include <gtest/gtest.h>

#include <utility>

#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/tables/LevelStatsTable.h"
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
    static const LevelData& Level() {
        const LevelSave& save = LevelSave::Get();
        return *LevelController::LevelsDatabase()->GetLevel(save.WorldIndex, save.LevelIndex);
    }
    static int Coins() {
        int coins = 0;
        for (const DropData& drop : LevelDropPoolStringParser::ExpandDropAndPassEntries(Level().DropData()))
            if (drop.DropType == DropableItemType::Currency && drop.CurrencyType == CurrencyType::Coins)
                coins += drop.Amount;
        return coins;
    }
    // Counted from the beginning of the campaign.
    static int Stage() {
        const LevelSave& save = LevelSave::Get();
        int rounds = save.MainCampaignLoopCount;
        for (int world = save.WorldIndex % 6; world > 0; --world)
            rounds += LevelController::LevelsDatabase()->GetWorld(world - 1)->LoopCount();
        return rounds * LevelsInRound + save.LevelIndex + 1;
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

TEST_F(LongerCampaignTest, WhoeverPlaysOnMeetsNobodyWeakerAndEarnsNoLess) {
    constexpr int Stages = 78;
    LevelSave::Get().WorldsInCampaign = 6;
    int enemies = 0, experience = 0, power = 0, coins = 0;
    for (int stage = 1; stage <= 4 * Stages; ++stage) {
        const LevelSave& save = LevelSave::Get();
        SCOPED_TRACE(save.CampaignLevelKey());
        const LevelStatsTableRow* row = LevelStatsTable::Get(save.WorldIndex, save.LevelIndex);
        ASSERT_NE(row, nullptr);
        EXPECT_EQ(row->Exp, Level().XPAmount());  // what the lobby promises
        if (stage <= Stages) EXPECT_EQ(Level().EnemiesLevel(), stage);
        EXPECT_GE(Level().EnemiesLevel(), std::exchange(enemies, Level().EnemiesLevel()));
        EXPECT_GE(Level().XPAmount(), std::exchange(experience, Level().XPAmount()));
        // From the third time on it is always the last round.
        if (stage <= 2 * Stages) EXPECT_GE(row->Power, std::exchange(power, row->Power));
        else EXPECT_EQ(row->LoopID, 3);
        if (stage >= Stages) EXPECT_GE(Coins(), std::exchange(coins, save.LevelIndex == 5 ? 0 : Coins()));
        LevelController::IncreaseLevelInSave();
    }
}

}
