/*
 * Rolls drop pools with chosen random draws and checks the items, counts and levels that come out.
 * The tests write rows of DropPoolTable, lay down the draws in the order the rolls use them, and
 * compare the whole list. The later tests go one step further back: which pools a level's text
 * names for a round, and how the results become drops.
 */
#include <gmock/gmock.h>

#include "game/rules/campaign/DropPoolHelper.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/campaign/LevelSave.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class DropPoolTest : public GameTest {
protected:
    void WritePools(std::string_view rows) {
        WriteTable(
            "DropPoolTable",
            "DropID,MustDropItem,RandomItem,IsSummedWeights,IsUnique,RandomTimes,WeaponLevelMin,WeaponLevelMax\n" +
                std::string(rows));
    }
};

using Item = DropResultItem;

}

TEST_F(DropPoolTest, PicksByChanceEndAtTheFirstThatGivesNothing) {
    // An entry is item, least count, greatest count and chance. The chances of 3000 and 2000 give
    // item 7 the draws below 0.3 and item 8 those from there to 0.5; beyond that lies nothing.
    WritePools("1,,7+1+1+3000;8+1+1+2000,0,0,3");
    Draw({0.2999, 0, 0.3, 0, 0.4999, 0});  // each pick draws the item, then its count
    EXPECT_THAT(DropPoolHelper::Roll(1), ElementsAre(Item{7, 1, 0}, Item{8, 2, 0}));
    // One draw is enough for three allowed picks, as the first that gives nothing ends the roll.
    Draw({0.5});
    EXPECT_THAT(DropPoolHelper::Roll(1), IsEmpty());
}

TEST_F(DropPoolTest, PicksByShareGoOnUntilNothingIsLeft) {
    // Shares of 1 and 3 make 4, so 0.25 is where item 8 begins. Being unique it is then taken out,
    // and 0.9 finds item 7 alone. Five picks are allowed, but the pool is empty after two.
    WritePools("1,,7+1+1+1;8+1+1+3,1,1,5\n2,,7+1+1+0,1,0,5\n3,,7+1+1+1;8+1+1+3,1,0,0");
    Draw({0.25, 0, 0.9, 0});  // the second pick is among what the first has left
    EXPECT_THAT(DropPoolHelper::Roll(1), ElementsAre(Item{8, 1, 0}, Item{7, 1, 0}));
    Draw({});
    EXPECT_THAT(DropPoolHelper::Roll(2), IsEmpty());
    Draw({0, 0});  // one pick at least
    EXPECT_THAT(DropPoolHelper::Roll(3), ElementsAre(Item{7, 1, 0}));
}

TEST_F(DropPoolTest, CertainItemsHaveACountAndALevel) {
    // Item 8 may only come five at a time, yet its count uses a draw like the others. The entry
    // without a greatest count and the one without a numeric item are passed over.
    WritePools("1,7+0+2;8+5+5+9;9+1;x+1+2,,,,,2,4");
    Draw({0, 0, 0.99});  // none of the first, and no level drawn for it
    EXPECT_THAT(DropPoolHelper::Roll(1), ElementsAre(Item{8, 5, 4}));

    struct {
        int min, max;
        std::vector<double> draws;
        // A least level below 1 counts as 1, and a greatest below the least gives the least.
        // Without a positive bound there is no level, and no draw is laid down for it.
        int level;
    } cases[] = {{0, 5, {0.99}, 5}, {0, 5, {0}, 1},    {3, 0, {0.99}, 3},
                 {0, 0, {}, 0},     {5, 3, {0.99}, 5}, {-1, -1, {}, 0}};
    for (const auto& [min, max, draws, level] : cases) {
        DropPoolTableRow row;
        row.WeaponLevelMin = min;
        row.WeaponLevelMax = max;
        Draw(draws);
        EXPECT_EQ(DropPoolHelper::RollItemLevelForDropPoolRow(row), level) << min << " to " << max;
    }
}

TEST_F(DropPoolTest, SeveralPoolsGiveOneList) {
    WritePools("101,7+2+2,,,,,1,2\n102,7+1+1,,,,,,");
    LogCapture log;
    // Pool 101 uses two draws, count and level, and 102 one, as it has no levels: 2 + 2 + 1 + 2 =
    // 7.
    Draw({0, 0, 0, 0.9, 0, 0, 0});
    std::vector ids = {101, 0, 999, 101, 102, 101};
    // Equal items are added up only if their levels match too, so item 7 stays on three lines.
    EXPECT_THAT(DropPoolHelper::Roll(ids), ElementsAre(Item{7, 4, 1}, Item{7, 2, 2}, Item{7, 1, 0}));
    // The 0 is skipped silently; only 999 earns a warning.
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);
    EXPECT_TRUE(log.Contains("[DropPoolHelper] DropID 999 不存在"));
    EXPECT_TRUE(
        log.Contains("[DropPool] 掉落池列表=[101, 999, 101, 102, 101] → Roll 后道具列表=[7x4@L1, 7x2@L2, 7x1]"));
}

TEST_F(DropPoolTest, EveryRoundHasPoolsOfItsOwn) {
    auto parse = [](std::string_view text, int segment) {
        return LevelDropPoolStringParser::ParseDropPoolIds(text, {segment, 2});
    };
    // Segments count from 0. An index beyond the end takes the last and a negative one the first;
    // parts that aren't positive numbers are left out.
    EXPECT_THAT(parse("1001+1002;2001;;3001", 1), ElementsAre(2001));
    EXPECT_THAT(parse("1001+1002;2001;;3001", 7), ElementsAre(3001));
    EXPECT_THAT(parse("1001+ 1002 +x+-4;2001;;3001", -1), ElementsAre(1001, 1002));
    // The loop count 2 and the segment 3 are put in as text before the numbers are read, so 10, 2
    // and 1 join into 1021.
    EXPECT_THAT(parse("10[循环次数]1+10[挑战段]+[MainCampaignLoopCount]", 3), ElementsAre(1021, 103, 2));
    LogCapture log;
    EXPECT_THAT(parse("1001+1002;2001;;3001", 2), IsEmpty());
    EXPECT_TRUE(log.Contains("StringParam 分段[2] 为空，StringParam=\"1001+1002;2001;;3001\""));
    // A blank text is no mistake, and the count below stays at the one warning from before.
    EXPECT_THAT(parse("  ", 2), IsEmpty());
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);
}

TEST_F(DropPoolTest, RewardsOfALevelBecomeThingsToPickUp) {
    WriteTable("ItemTable",
               "ItemId,TextId,BigType,SmallType,TabType\n10000001,,1,10000,2\n20,gun,2,1,1\n30,wood,1,10000,2");
    WritePools("5,10000001+500+500;20+2+2;30+3+3,,,,,4,4");
    // Index 1 selects the 5 in "999;5".
    LevelSave::Get().DropPoolChallengeSegmentIndex = 1;
    Draw({0, 0, 0, 0, 0, 0});
    DropData heal, pools;
    heal.DropType = DropableItemType::Heal;
    pools.DropType = DropableItemType::Pass;
    pools.StringParam = "999;5";
    std::vector<std::array<int, 4>> drops;
    for (const DropData& drop : LevelDropPoolStringParser::ExpandDropAndPassEntries({heal, pools}))
        drops.push_back({static_cast<int>(drop.DropType), drop.ItemTableItemId, drop.Amount, drop.Level});
    // The heal passes through untouched. Currency becomes one drop with its amount, two guns
    // become two drops of one each, and three pieces of wood stay together in one.
    EXPECT_THAT(drops, ElementsAre(std::array{2, 0, 0, 0}, std::array{0, 0, 500, 0}, std::array{6, 20, 1, 4},
                                   std::array{6, 20, 1, 4}, std::array{6, 30, 3, 4}));
}

}
