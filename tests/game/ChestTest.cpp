/*
 * Follows parcels from the slot they are put in to the payment of their contents. AddChest fills a
 * slot, StartOpening runs its lock, and waiting, paying or CompleteOpeningWithoutCost makes it
 * ready; then either OpenChest pays at once or ChestOpenFlowController reveals the rewards before
 * paying. The fixture writes the item, chest and drop tables and replaces the clock with its own
 * counter, so hours pass without waiting. It also serves as the view of the reveal flow and notes
 * down the stages it is shown.
 */
#include <gmock/gmock.h>

#include "engine/core/Time.h"
#include "game/pages/parcels/ChestTimeText.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestOpenFlowController.h"
#include "game/rules/parcels/ChestSlotPanelController.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/shop/ShoppingMenuSave.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;

namespace {

constexpr int Parcel = 70, AdParcel = 71, Nameless = 72, WoodParcel = 73, GunParcel = 74, Wood = 30;

class ChestTest : public GameTest, public IView<ChestOpenRewardFlowModel> {
protected:
    void SetUp() override {
        // CfgId leads to a row of ChestInfo and FunctionValue to a row of DropPoolTable. Parcel 70
        // thus costs 30 diamonds or 3600 seconds and holds pool 5, while 72 has an empty ChestInfo
        // row and no pool of its own.
        WriteTable("ItemTable",
                   "ItemId,TextId,Quality,BigType,CfgId,FunctionValue\n"
                   "70,parcel,2,7,1,5\n71,parcel,1,7,2,5\n72,parcel,1,7,3,\n73,parcel,1,7,4,5\n30,wood,1,1\n"
                   "74,parcel,1,7,1,6\n20,gun,1,2");
        WriteTable("ChestInfo",
                   "ID,AdNeed,DiamondNeed,TimeNeed\n1,0,10000002+30,3600\n2,1,10000002+30,60\n3\n4,0,30+8,60");
        // Lower and upper bounds are equal, so the drops are certain: 50 coins and four pieces of
        // wood from pool 5, a gun of level 7 from pool 6.
        WriteTable("DropPoolTable",
                   "DropID,MustDropItem,WeaponLevelMin,WeaponLevelMax\n5,10000001+50+50;30+4+4\n6,20+1+1,7,7");
        GameTest::SetUp();
        // The source reads the field at the time of the call, so a Wait counts from the next query
        // on.
        Clock::SetSource([this] { return now; });
    }
    // Negative seconds turn the clock back, which the test of a corrected clock relies on.
    void Wait(double seconds) { now += static_cast<std::int64_t>(seconds * Clock::TicksPerSecond); }
    void Apply(const ChestOpenRewardFlowModel& model) override { stages.push_back(model.Stage); }

    // Starts at the real time and then moves only through Wait.
    std::int64_t now = Clock::UtcTicks();
    std::vector<ChestOpenFlowStage> stages;
};

}

TEST_F(ChestTest, AParcelCostsLessTheLongerItHasWaited) {
    ASSERT_TRUE(ChestSlotController::AddChest(Parcel, {}, {}));
    // The slot number is handed out once; asking again gives -1 until another parcel is added.
    EXPECT_EQ(ChestSlotController::ConsumeLastAddedChestSlot(), 0);
    EXPECT_EQ(ChestSlotController::ConsumeLastAddedChestSlot(), -1);
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 30);
    ChestSlotController::StartOpening(0);
    Wait(1800);
    ChestSlotController::StartOpening(0);  // pressed again, it doesn't begin anew
    // Half of the 3600 seconds is left, and so half of the 30 diamonds.
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 15);
    StartGame();  // the clock on the wall goes on
    // 1800 + 1799 leaves one second of 3600. Its share, 30 / 3600, is far below one diamond and is
    // rounded up to 1.
    Wait(1799);
    EXPECT_EQ(ChestSlotController::GetRemainingSeconds(0), 1);
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 1);
    EXPECT_FALSE(ChestSlotController::IsReady(0));
    Wait(1);
    EXPECT_TRUE(ChestSlotController::IsReady(0));
}

TEST_F(ChestTest, APassHalvesTimeAndPrice) {
    WriteTable("MonthlyCardTable", "ID,CardTime,PrivilegeId\n90000001,30,90002;90003");
    VipMonthlyCard::GrantVipMonthlyCard();
    ChestSlotController::AddChest(Parcel, {}, {});
    // The pass halves both sides: 30 diamonds become 15, and 3600 seconds become 1800.
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 15);
    ChestSlotController::StartOpening(0);
    EXPECT_EQ(ChestSlotController::GetRemainingSeconds(0), 1800);
    Wait(1799);
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 1) << "not free before it is ready";
    Wait(1);
    EXPECT_TRUE(ChestSlotController::IsReady(0));
    // An end equal to the present moment already counts as over. Only 1800 seconds have passed
    // since the first parcel was started, half of its full time, but it has been ready and stays
    // so.
    ShoppingMenuSave::Get().VipActiveEndUtcTicks = Clock::UtcTicks();
    EXPECT_FALSE(PlayerPrivilegeService::HasMainChestOpenTimeDiscountPrivilege());
    EXPECT_TRUE(ChestSlotController::IsReady(0)) << "the pass has run out, and the parcel stays open";
    ChestSlotController::AddChest(Parcel, {}, {});
    ChestSlotController::StartOpening(1);
    EXPECT_EQ(ChestSlotController::GetRemainingSeconds(1), 3600);
}

TEST_F(ChestTest, APaidParcelIsReadyInTheSameInstant) {
    ChestSlotController::AddChest(Parcel, {}, {});
    CurrencyController::Add(CurrencyType::Diamonds, 29);
    // A refused payment takes nothing: the 29 diamonds are still there afterwards.
    EXPECT_FALSE(ChestSlotController::SkipWithDiamonds(0));
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 29);
    CurrencyController::Add(CurrencyType::Diamonds, 1);
    EXPECT_TRUE(ChestSlotController::SkipWithDiamonds(0));
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    EXPECT_EQ(ChestSlotController::PrepareChestRewards(0).size(), 2u);
    ChestSlotController::AddChest(AdParcel, {}, {});
    // The table also names a price of 30 diamonds for this parcel, but its AdNeed of 1 makes the
    // skip cost 0.
    EXPECT_EQ(ChestSlotController::GetSkipCost(1), 0);
    EXPECT_TRUE(ChestSlotController::CompleteOpeningWithoutCost(1));
    EXPECT_TRUE(ChestSlotController::IsReady(1));
    // Slot 2 holds no parcel.
    EXPECT_FALSE(ChestSlotController::CompleteOpeningWithoutCost(2));
}

TEST_F(ChestTest, AParcelMayCostSomethingElseThanDiamonds) {
    ChestSlotController::AddChest(WoodParcel, {}, {});
    EXPECT_EQ(ChestSlotController::GetSkipItemId(0), Wood);
    CurrencyController::Add(CurrencyType::Diamonds, 100);
    // Despite its name the method charges the item of the parcel's DiamondNeed, here 30+8. A
    // hundred diamonds don't help without wood, and later 10 - 8 = 2 pieces remain while the
    // diamonds are untouched.
    EXPECT_FALSE(ChestSlotController::SkipWithDiamonds(0));
    InventoryFlowRuntime::Model().AddItem(Wood, 10, 1);
    EXPECT_TRUE(ChestSlotController::SkipWithDiamonds(0));
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Wood), 2);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 100);
}

TEST_F(ChestTest, AClockPutRightDoesNotLockAParcelAway) {
    ChestSlotController::AddChest(Parcel, {}, {});
    Wait(24 * 3600);
    ChestSlotController::StartOpening(0);
    // The start now lies a day in the future. Plain subtraction would ask for 25 hours; the
    // remaining time is held at the full 3600 seconds, and the price at 30.
    Wait(-24 * 3600);
    EXPECT_EQ(ChestSlotController::GetRemainingSeconds(0), 3600);
    EXPECT_EQ(ChestSlotController::GetSkipCost(0), 30);
    // An hour on, the recorded start would still be 23 hours ahead, so the lock must have been
    // counting from the corrected time. The second round turns the clock back again, and the
    // parcel has to stay ready.
    for (int hours : {1, -1}) {
        Wait(hours * 3600);
        EXPECT_TRUE(ChestSlotController::IsReady(0)) << "once ready, always ready";
    }
}

TEST_F(ChestTest, ThreeParcelsAndNoMore) {
    // Item 0 stands for no parcel and is refused even though the slots are empty.
    EXPECT_FALSE(ChestSlotController::AddChest(0, {}, {}));
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(ChestSlotController::AddChest(Parcel, {}, {}));
    EXPECT_FALSE(ChestSlotController::AddChest(Parcel, {}, {}));
    ChestSlotController::StartOpening(1);
    // The new parcel doesn't inherit the running lock of the old one. Slot 3 is out of range, as
    // the slots go from 0 to 2.
    EXPECT_TRUE(ChestSlotController::ReplaceChest(1, AdParcel, {}, {}));
    EXPECT_FALSE(ChestSlotController::ReplaceChest(3, AdParcel, {}, {}));
    EXPECT_EQ(ChestSlotController::GetChestItemId(1), AdParcel);
    EXPECT_FALSE(ChestSlotController::IsOpening(1));
}

TEST_F(ChestTest, OnlyOneLockRunsAtATime) {
    auto tap = [](int slot) { return ChestSlotPanelController::HandleSlotClick(slot).ActionType; };
    using enum ChestSlotActionType;
    for (int i = 0; i < 2; ++i) ChestSlotController::AddChest(Parcel, {}, {});
    // Slot 2 is empty.
    EXPECT_EQ(tap(2), None);
    EXPECT_EQ(tap(0), StartOpening);
    EXPECT_EQ(tap(0), None);
    EXPECT_EQ(tap(1), None);  // it costs diamonds while the other runs
    // With the full price at hand the same tap pays and opens the second parcel at once, without
    // waiting for the first.
    CurrencyController::Add(CurrencyType::Diamonds, 30);
    EXPECT_EQ(tap(1), OpenReadyChest);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    // The argument is the slot to leave out. Slot 0 is still running, so leaving out 1 finds it;
    // leaving out 0 finds nothing, because slot 1 is ready.
    EXPECT_TRUE(ChestSlotController::HasActiveOpeningSlot(1));
    EXPECT_FALSE(ChestSlotController::HasActiveOpeningSlot(0));
}

TEST_F(ChestTest, AParcelWithoutContentsTakesThemFromItsLevel) {
    // The drop table has no row 999, so the contents come from pool 5 of the list given here.
    ChestSlotController::AddChest(Nameless, {"999;5"}, {1, 0});
    LogCapture log;  // it has no opening time either
    // Without a TimeNeed the lock falls back to one second, which the following Wait uses up.
    ChestSlotController::StartOpening(0);
    Wait(1);
    std::vector<ChestRewardResult> rewards = ChestSlotController::PrepareChestRewards(0);
    ASSERT_EQ(rewards.size(), 5u);  // the wood piece by piece
    EXPECT_EQ(rewards[0].Type, ChestRewardType::Coins);
    EXPECT_TRUE(log.Contains("[ChestSlot] ChestInfo TimeNeed missing or 0 for slot 0; using 1s fallback."));
}

TEST_F(ChestTest, RewardsAreShownOneByOneAndTakenOnce) {
    ChestSlotController::AddChest(Parcel, {}, {});
    ChestSlotController::CompleteOpeningWithoutCost(0);
    ChestOpenFlowController flow(*this);
    LogCapture log;
    // Without rewards there is nothing to reveal, and the flow doesn't start.
    flow.BeginOpen(0, Parcel, {});
    EXPECT_FALSE(flow.IsActive());
    flow.BeginOpen(0, Parcel, ChestSlotController::PrepareChestRewards(0));
    // Summary and payment have to wait until the rewards have been revealed, so both calls are
    // refused here.
    flow.ShowSummary();
    EXPECT_FALSE(flow.Receive());
    // The result tells whether more is to come. Of the two rewards the first leaves one, hence
    // true; from the second on it is false, and pressing on does no harm.
    EXPECT_TRUE(flow.RevealNext());
    EXPECT_EQ(flow.Model().CurrentRevealReward()->Amount, 50);
    EXPECT_FALSE(flow.RevealNext());
    EXPECT_FALSE(flow.RevealNext());
    flow.ShowSummary();
    // The factor applies to the amounts, 2 * 50 = 100 coins. Paying also ends the flow and empties
    // the slot, so the Receive that follows has nothing to give.
    EXPECT_TRUE(flow.ApplySummaryRewards(2));
    EXPECT_FALSE(flow.Receive());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 100);
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 0);
    using enum ChestOpenFlowStage;
    // The refused ShowSummary and the refused Receive leave no trace: there is one Summary and one
    // Hidden.
    EXPECT_THAT(stages, ElementsAre(BaseReveal, BaseReveal, BaseReveal, Summary, Hidden));
}

TEST_F(ChestTest, AnOpenParcelSurvivesTheEndOfTheGame) {
    ChestSlotController::AddChest(Parcel, {}, {});
    ChestSlotController::CompleteOpeningWithoutCost(0);
    // The controller is a temporary and is gone at the end of this statement. What was begun has
    // to be found in the saved state, not in the object.
    ChestOpenFlowController(*this).BeginOpen(0, Parcel, ChestSlotController::PrepareChestRewards(0));
    StartGame();
    EXPECT_EQ(ChestSlotController::GetChestItemId(0), Parcel);
    ChestOpenFlowController flow(*this);
    flow.ContinueOpen();
    while (flow.RevealNext()) {
    }
    flow.ShowSummary();
    EXPECT_TRUE(flow.Receive());
    // Started once more, the game must show the payment saved and the parcel gone, or the same
    // rewards could be collected twice.
    StartGame();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 50);
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Wood), 4);
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 0);
    EXPECT_FALSE(ChestSlotController::PendingOpenChest());
}

TEST_F(ChestTest, ASecondOpenParcelPaysTheFirst) {
    // Type is left alone: a fresh result counts as coins, as the 7 coins paid below show.
    ChestRewardResult coins;
    coins.Amount = 7;
    // Slot -1 belongs to no parcel in the row. There is room for one pending parcel, so storing
    // the second pays out the first instead of losing it.
    ChestSlotController::SetLastOpenedChestData({-1, Parcel, {coins}});
    ChestSlotController::SetLastOpenedChestData({-1, AdParcel, {coins}});
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 7);
    EXPECT_EQ(ChestSlotController::PendingOpenChest()->chestItemId, AdParcel);
}

TEST_F(ChestTest, AParcelIsOpenedOnce) {
    for (int i = 0; i < 2; ++i) ChestSlotController::AddChest(Parcel, {}, {});
    EXPECT_TRUE(ChestSlotController::OpenChest(0).empty()) << "its lock hasn't run";
    ChestSlotController::CompleteOpeningWithoutCost(0);
    EXPECT_EQ(ChestSlotController::OpenChest(0).size(), 2u);
    EXPECT_TRUE(ChestSlotController::OpenChest(0).empty());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 50);
    // Also when it lies open before the player.
    ChestSlotController::CompleteOpeningWithoutCost(1);
    // The parcel is now pending and still in its slot. Opening it from the slot must pay once: 50
    // coins from each of the two parcels make 100, not 150.
    ChestSlotController::SetLastOpenedChestData({1, Parcel, ChestSlotController::PrepareChestRewards(1)});
    ChestSlotController::OpenChest(1);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 100);
}

TEST_F(ChestTest, AGunHasTheLevelOfItsParcel) {
    ChestSlotController::AddChest(GunParcel, {}, {});
    ChestSlotController::CompleteOpeningWithoutCost(0);
    ChestSlotController::OpenChest(0);
    std::vector<ItemData*> guns = InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Weapons);
    ASSERT_EQ(guns.size(), 1u);
    // Pool 6 has 7 as both lowest and highest weapon level, and the gun carries it as an
    // attribute.
    EXPECT_EQ(guns[0]->Attributes.TryGetInt(AttrKeys::InitLevel), 7);
}

TEST_F(ChestTest, ANewParcelInThePlaceOfAnOpenOneStays) {
    for (int i = 0; i < 3; ++i) ChestSlotController::AddChest(Parcel, {}, {});
    ChestRewardResult coins;
    coins.Amount = 7;
    ChestSlotController::SetLastOpenedChestData({0, Parcel, {coins}});
    // The pending parcel came from slot 0, where another one now lies. Finishing it pays its 7
    // coins but must not clear the slot of the newcomer.
    ChestSlotController::ReplaceChest(0, AdParcel, {}, {});
    ChestSlotController::FinalizeOpenChest(ChestSlotController::PendingOpenChest()->rewards);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 7);
    EXPECT_EQ(ChestSlotController::GetChestItemId(0), AdParcel);
}

TEST_F(ChestTest, TimesAreRoundedUp) {
    WriteTable("LanguageTable", "TextId,en\ntext_second,s\ntext_minute,m\ntext_hour,h");
    struct Case {
        float seconds;
        const char *running, *whole, *largest;
    };
    // Fractions of a second go up first, so 59.2 becomes 60 and reads as a full minute. The short
    // form leaves out zero parts, and seconds once there are hours: 3659 is 1h. The countdown
    // keeps just the largest unit and cuts the rest, so 90 is 1m.
    for (const Case& time : std::initializer_list<Case>{{0.4f, "00:01", "1s", "1s"},
                                                        {59.2f, "01:00", "1m", "1m"},
                                                        {90, "01:30", "1m30s", "1m"},
                                                        {3600, "1:00:00", "1h", "1h"},
                                                        {3659, "1:00:59", "1h", "1h"},
                                                        {7320, "2:02:00", "2h2m", "2h"}}) {
        EXPECT_EQ(ChestTimeText::FormatTime(time.seconds), time.running);
        EXPECT_EQ(ChestTimeText::FormatDurationShort(time.seconds), time.whole);
        EXPECT_EQ(ChestTimeText::FormatChestCountdown(time.seconds), time.largest);
    }
}

}
