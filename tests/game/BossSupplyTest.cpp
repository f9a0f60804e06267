/*
 * Checks the boss supply's rewards, limits and costs against small tables written by the test
 * itself. Begin puts the tables in place, the services are then called directly, and the results
 * are read from their return values and the shared inventory. Time stands still unless a test
 * moves it.
 */
#include "engine/core/Time.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/BossSupplyService.h"
#include "game/rules/tables/GlobeTable.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// These ids must match the rows that Begin writes.
constexpr int Coins = 10000001, Diamonds = 10000002;

class BossSupplyRules : public GameTest {
protected:
    void Begin(const std::string& settings) {
        WriteTable("ItemTable", "ItemId,TextId,BigType,SmallType,TabType\n10000001,,1,10000,0\n10000002,,1,10000,0");
        WriteTable("BossMoney", "PlayerLevel,Money\n10,10000001+700\n1,10000001+500\n20,10000001+abc");
        WriteTable("GlobeTable", "ID,Des,Value\n" + settings);
        // Googletest has already run this once before the test's body; it runs again now that the
        // tables are written.
        GameTest::SetUp();
        GlobeTable::Reload();
    }
    static int CoinsNow() { return InventoryFlowRuntime::Model().GetItemCount(Coins); }
};

}

TEST_F(BossSupplyRules, EveryClaimOfADayGrowsUntilTheCapAndTheNextDayBeginsAnew) {
    Begin("15,,4\n17,,500+x+1500+-10+900\n18,,10000002+20\n19,,3\n");
    std::int64_t now = Clock::UtcTicks();
    // The lambda refers to the local variable, so adding to it later moves the game's clock.
    Clock::SetSource([&now] { return now; });
    // The growth adds up in basis points of the base 500: 500 make 5 percent, so 525, and 1500
    // more make 20 percent, so 600. The entries "x" and "-10" count for nothing.
    for (int expected : {500, 525, 600}) {
        EXPECT_FALSE(BossSupplyService::IsDailyLimitReached());
        EXPECT_EQ(BossSupplyService::GrantRewardAndAdvance(), expected);
    }
    EXPECT_EQ(CoinsNow(), 1625);
    EXPECT_TRUE(BossSupplyService::IsDailyLimitReached());
    EXPECT_TRUE(BossSupplyService::IsNextRewardGrowthCapped(3));
    now += 86400 * Clock::TicksPerSecond;
    EXPECT_FALSE(BossSupplyService::IsDailyLimitReached());
    EXPECT_EQ(BossSupplyService::GrantRewardAndAdvance(), 500);

    EXPECT_FALSE(BossSupplyService::TrySpendInstantClaimCost());
    InventoryFlowRuntime::Model().AddItem(Diamonds, 30, 1);
    EXPECT_TRUE(BossSupplyService::TrySpendInstantClaimCost());
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Diamonds), 10);
}

TEST_F(BossSupplyRules, TheNearestLowerLevelCounts) {
    Begin("");
    struct Case {
        int level, amount;
    };
    // Level 0 lies below every row and gets the lowest one. Level 99 finds row 20, whose
    // unreadable amount gives 0 and not the 700 of the row before.
    for (auto [level, amount] : {Case{0, 500}, Case{9, 500}, Case{10, 700}, Case{15, 700}, Case{99, 0}})
        EXPECT_EQ(BossMoneyTable::GetOrFallback(level)->BaseAmount, amount) << level;
    // Halves go to the even number: 10.5 becomes 10 and 11.5 becomes 12.
    EXPECT_EQ(BossSupplyService::BasisPointsToDisplayPercentInt(1050), 10);
    EXPECT_EQ(BossSupplyService::BasisPointsToDisplayPercentInt(1150), 12);
}

}
