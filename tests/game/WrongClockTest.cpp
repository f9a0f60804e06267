/*
 * Checks that a clock which runs ahead and is later corrected costs the player neither a gift nor
 * a pass. The fixture makes Clock read its member now, so a test moves time by changing that
 * number, and the rules see the jump at their next call. Both tests go forward and back again,
 * since the state reached on the way must not become final.
 */
#include "engine/core/Time.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/progression/GiftPackAfterLevelRuntime.h"
#include "game/rules/shop/ShoppingMenuSave.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::int64_t Day = 86400 * Clock::TicksPerSecond;

// A device whose clock is wrong and is put right.
class WrongClockTest : public GameTest {
protected:
    WrongClockTest() {
        Clock::SetSource([this] { return now; });
    }

    // Initialised before the constructor body runs, so this reads the source that was in force
    // earlier and not the member itself.
    std::int64_t now = Clock::UtcTicks();
};

}

TEST_F(WrongClockTest, TheGiftComesWhenItWouldHave) {
    WriteTable("GlobeTable", "ID,Des,Value\n23,gift,1+1+10000002+1+86400");
    LevelSave::Get().LevelIndex = 1;
    now += 3 * Day;
    GiftPackAfterLevelRuntime::NotifyLevelCompletedFromLevelController();
    now -= 3 * Day;
    // A deadline kept from the fast clock would leave 3 days more here, 345600 seconds instead of
    // 86400.
    EXPECT_EQ(GiftPackAfterLevelRuntime::GetRemainingSeconds(), 86400);
    EXPECT_FALSE(GiftPackAfterLevelRuntime::TryClaim());
    now += Day;
    EXPECT_EQ(GiftPackAfterLevelRuntime::GetRemainingSeconds(), 0);
    now -= Day;
    EXPECT_TRUE(GiftPackAfterLevelRuntime::TryClaim());
    EXPECT_FALSE(GiftPackAfterLevelRuntime::TryClaim());
}

TEST_F(WrongClockTest, APassThatLookedOverIsBack) {
    WriteTable("MonthlyCardTable", "ID,CardTime,BuyMax\n90000001,30,1");
    VipMonthlyCard::GrantVipMonthlyCard();
    EXPECT_TRUE(VipMonthlyCard::HasReachedVipBuyLimit());
    ShoppingMenuSave::Get().VipDailyRewardClaimed = true;
    now += 400 * Day;
    VipMonthlyCard::SyncVipActiveState();
    EXPECT_FALSE(ShoppingMenuSave::Get().VipCardOwned);
    EXPECT_FALSE(VipMonthlyCard::HasReachedVipBuyLimit()) << "one that has really run out can be bought again";
    now -= 400 * Day;
    VipMonthlyCard::SyncVipActiveState();
    EXPECT_TRUE(ShoppingMenuSave::Get().VipCardOwned);
    EXPECT_EQ(VipMonthlyCard::GetVipRemainingDays(), 30);
    EXPECT_FALSE(VipMonthlyCard::IsRewardWaiting()) << "this cycle's is taken";
    now += 10 * Day;
    VipMonthlyCard::GrantVipMonthlyCard();
    // 30 days less the 10 gone leaves 20, and the new card adds 30.
    EXPECT_EQ(VipMonthlyCard::GetVipRemainingDays(), 50) << "another one loses none of the days that are left";
}

}
