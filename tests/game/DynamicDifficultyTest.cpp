/*
 * Checks how failures and fast rooms shift the level of enemies. DynamicDifficultyService keeps
 * its state outside the fixture, so SetUp enters a level and TearDown leaves it again before the
 * base cleans up. Tests report events to it and then ask for the final level of a given base.
 */
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/LevelData.h"
#include "game/rules/campaign/LevelSave.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

using Difficulty = DynamicDifficultyService;

class DynamicDifficultyTest : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        LevelSave::Get().LevelIndex = 1;
        Difficulty::OnLevelEnter(&level);
    }
    void TearDown() override {
        Difficulty::OnLevelUnloaded();
        GameTest::TearDown();
    }
    // Enters the level anew.
    int LevelOfEnemies(int base) {
        Difficulty::OnLevelUnloaded();
        Difficulty::OnLevelEnter(&level);
        return Difficulty::GetFinalEnemyLevel(base);
    }
    static void PlayRoom(float seconds) {
        Difficulty::OnRoomStarted();
        // Time passes in frames of a tenth of a second, so a room lasts about as long as asked.
        for (float time = 0; time < seconds; time += 0.1f) Application::RunFrame(0.1);
        Difficulty::OnRoomCleared();
    }
    LevelData level;
};

}

TEST_F(DynamicDifficultyTest, WhoeverFailsMeetsWeakerEnemiesUntilHeWins) {
    // The first failure costs nothing. From the second on 60, 50, 40 and then 30 percent remain,
    // and 30 is the floor.
    for (int expected : {20, 20, 12, 10, 8, 6, 6}) {
        EXPECT_EQ(LevelOfEnemies(20), expected);
        Difficulty::OnLevelFailed();
    }
    // 30 percent of 1 would be 0.3, but a level doesn't fall below 1.
    EXPECT_EQ(LevelOfEnemies(1), 1);
    EXPECT_EQ(LevelOfEnemies(5), 2) << "1.5, to the even neighbour";

    auto& place = LevelSave::Get();
    // Failures are remembered for each round: the new one starts fresh, and going back finds the
    // old 30 percent.
    place.MainCampaignLoopCount = 1;
    EXPECT_EQ(LevelOfEnemies(20), 20) << "another round";
    place.MainCampaignLoopCount = 0;
    EXPECT_EQ(LevelOfEnemies(20), 6);
    Difficulty::OnLevelCompleted();
    EXPECT_EQ(LevelOfEnemies(20), 20);
}

TEST_F(DynamicDifficultyTest, FastRoomsMakeTheNextOnesHarder) {
    struct {
        // 29 seconds earn a level and 32 don't. After two levels have been earned, another fast
        // room adds nothing.
        float seconds;
        int next;
    } rooms[] = {{29, 21}, {32, 21}, {5, 22}, {5, 22}};
    for (auto [seconds, next] : rooms) {
        int before = Difficulty::GetFinalEnemyLevel(20);
        PlayRoom(seconds);
        EXPECT_EQ(Difficulty::GetFinalEnemyLevel(20), before) << "not in the room itself";
        // What a room has earned comes into force when the next one starts, so that start is made
        // here before asking.
        Difficulty::OnRoomStarted();
        EXPECT_EQ(Difficulty::GetFinalEnemyLevel(20), next);
    }
}

}
