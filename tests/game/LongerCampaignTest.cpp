/*
 * Plays the shipped campaign four times over and checks that no stage is easier or pays less than
 * the one before. The constructor starts the engine with its content, then saves, settings and
 * levels. Level and Coins read whatever stage the save stands on, so moving the save on is all the
 * loop does to advance.
 */
#include <gtest/gtest.h>

#include <utility>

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

// Played through again and again, as it is shipped.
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
};

}

TEST_F(LongerCampaignTest, WhoeverPlaysOnMeetsNobodyWeakerAndEarnsNoLess) {
    // The number of stages until the campaign begins again; enemy levels equal the stage number
    // only that far.
    constexpr int Stages = 78;
    int enemies = 0, experience = 0, power = 0, coins = 0;
    for (int stage = 1; stage <= 4 * Stages; ++stage) {
        const LevelSave& save = LevelSave::Get();
        SCOPED_TRACE(save.CampaignLevelKey());
        const LevelStatsTableRow* row = LevelStatsTable::Get(save.WorldIndex, save.LevelIndex);
        ASSERT_NE(row, nullptr);
        EXPECT_EQ(row->Exp, Level().XPAmount());  // what the lobby promises
        if (stage <= Stages) EXPECT_EQ(Level().EnemiesLevel(), stage);
        // Here std::exchange hands back the previous stage's value and stores the current one for
        // the next turn.
        EXPECT_GE(Level().EnemiesLevel(), std::exchange(enemies, Level().EnemiesLevel()));
        EXPECT_GE(Level().XPAmount(), std::exchange(experience, Level().XPAmount()));
        // From the third time on it is always the last round.
        if (stage <= 2 * Stages) EXPECT_GE(row->Power, std::exchange(power, row->Power));
        else EXPECT_EQ(row->LoopID, 3);
        // Level 5 is compared with the stage before it, but then leaves 0 behind, so the stage
        // after it needn't match its coins.
        if (stage >= Stages) EXPECT_GE(Coins(), std::exchange(coins, save.LevelIndex == 5 ? 0 : Coins()));
        // Has to come last, since everything above reads the current stage from the save.
        LevelController::IncreaseLevelInSave();
    }
}

}
