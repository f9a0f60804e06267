/*
 * Checks the chain of main tasks: what counts towards a goal, when a reward can be claimed and
 * what survives a restart. Each test gives its chain to Begin as table rows, which starts the game
 * with them. Progress then comes from reports to MainTaskService, or from the inventory and the
 * campaign save without one, and a claim moves the chain on.
 */
#include <gmock/gmock.h>

#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;

namespace {

constexpr int Coins = 10000001, Diamonds = 10000002, Gun = 20, Vest = 50;

class MainTaskTest : public GameTest {
protected:
    // Doesn't start the game, as the other SetUp methods do: the task table is still missing, and
    // Begin starts it once that is written.
    void SetUp() override {
        WriteTable("ItemTable",
                   "ItemId,TextId,Quality,BigType,SmallType,TabType,WeaponId\n"
                   "10000001,,1,1,10000,0\n10000002,,1,1,10000,0\n20,gun,1,2,1,1,Gun_1\n50,vest,2,5,5001,3");
        WriteTable("LanguageTable", "TextId,en\ntask_open,Open {0} of {1}\nparcels,the parcels\ngun,The gun");
        // Level 12 is the second of map 0, and map 1 follows it. The goals "1+12" refer to this
        // ID.
        WriteTable("LevelStatsTable", "ID,MapId,LoopID,LevelOrder\n11,0,1,0\n12,0,1,1\n21,1,1,0");
        for (const char* name : {"WeaponRandomTermTable", "EquipRandomValueTermTable", "EquipRandomTalentTermTable",
                                 "GlobeTable", "AttributeTable", "WeaponQualityOfStarTable"})
            WriteTable(name, "ID\n");
    }
    // One line a task: id, whether history counts, target.
    void Begin(std::string_view tasks) {
        // Can be called again within a test: the new chain then meets the progress that was saved
        // under the former one, and Reload brings in the new rows.
        std::string table = "ID,NeedHistoryRecord,TargetTypeParam,TaskProgress,RewardItems,Name,TextParam\n";
        WriteTable("MainTaskTable", table + std::string(tasks));
        GameTest::SetUp();
        MainTaskTable::Reload();
    }
    // Sets the level straight on the item and reports nothing, so a goal met this way was read
    // from the inventory.
    static ItemData& Own(int itemId, int level) {
        ItemData& item = *InventoryFlowRuntime::Model().AddItem(itemId, 1, 1).front();
        item.Level = level;
        return item;
    }
    static bool CanClaim() { return MainTaskService::CurrentState().CanClaim; }

    LogCapture log;  // there are no weapons of a roster
};

}

TEST_F(MainTaskTest, RewardsArePaidOnceAndTheChainGoesOn) {
    Begin(
        "7,0,2+2,,10000001+30;10000002+5,task_open,1+2;2+parcels\n"
        "8,0,99,,,nobody knows this kind\n"
        "9,0,5,1,10000001+1,last\n");
    std::vector<int> told;
    Referable listener;
    MainTaskService::StateChanged.Add(&listener, [&] { told.push_back(MainTaskService::CurrentState().TaskId); });

    // Of the two text parameters, 1+2 puts in the plain 2 and 2+parcels looks up the text of that
    // key.
    EXPECT_EQ(MainTaskService::CurrentState().TaskName, "Open 2 of the parcels");
    // A report with 0 still counts as one chest, hence 1/2.
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 0, 0);
    EXPECT_EQ(MainTaskService::CurrentState().ConditionText, "1/2");
    EXPECT_FALSE(MainTaskService::TryClaimCurrentReward());
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 1, 0);
    EXPECT_TRUE(MainTaskService::TryClaimCurrentReward());
    EXPECT_FALSE(MainTaskService::TryClaimCurrentReward());
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Coins), 30);
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Diamonds), 5);
    // Two reports and one claim make three calls; refused claims tell nobody. Task 8 has an
    // unknown kind of goal and is passed over, so 9 follows 7.
    EXPECT_THAT(told, ElementsAre(7, 7, 9));

    // A negative amount still counts, and is enough for the goal of 1.
    MainTaskService::Report(MainTaskEventType::ItemRecycled, -3, 0);
    EXPECT_TRUE(MainTaskService::TryClaimCurrentReward());
    EXPECT_FALSE(MainTaskService::CurrentState().HasTask);
    EXPECT_FALSE(MainTaskService::TryClaimCurrentReward());
}

TEST_F(MainTaskTest, ProgressAndHistoryOutliveARestartAndAnotherChain) {
    Begin("1,0,2+2,,10000001+30\n");
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 1, 0);
    SaveController::Save(true, false);
    // One chest was opened before the restart and one after it, so the claim needs both.
    StartGame();
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 1, 0);
    EXPECT_TRUE(MainTaskService::TryClaimCurrentReward());
    SaveController::Save(true, false);

    Begin("1,0,2+2,,10000001+30\n2,1,2+5,,\n");
    // Task 1 stays claimed under the new table and isn't paid again. Task 2 counts history and so
    // begins with the two chests opened earlier.
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemCount(Coins), 30);
    EXPECT_EQ(MainTaskService::CurrentState().TaskId, 2);
    EXPECT_EQ(MainTaskService::CurrentState().ConditionText, "2/5");
    SaveController::Save(true, false);

    Begin("1,0,2+2,,10000001+30\n2,1,2+2,,\n3,1,2+9,,\n");
    EXPECT_TRUE(MainTaskService::TryClaimCurrentReward()) << "the goal was lowered to what he has";
    EXPECT_EQ(MainTaskService::CurrentState().TaskId, 3);
}

// What was done before the task began counts only where the table says so.
TEST_F(MainTaskTest, GoalsKnowWhatCountsForThem) {
    struct Case {
        const char* target;
        std::function<void()> done;
        bool countsBefore;  // with history; without it nothing done before ever counts
    };
    // Captures by value, because the returned function runs long after these parameters are gone.
    auto report = [](MainTaskEventType type, int primary, int secondary = 0) {
        return [=] { MainTaskService::Report(type, primary, secondary); };
    };
    // Goals of kind 6 and 7 are about weapons, so the gun counts and the vest doesn't. Kind 7
    // looks at the sum of levels: guns at 4 and 5 make the 9.
    for (const Case& goal : std::vector<Case>{
             {"1+12", report(MainTaskEventType::LevelCompleted, 12), true},
             {"1+12", report(MainTaskEventType::LevelCompleted, 11), false},
             {"2+1", report(MainTaskEventType::MenuChestOpened, 1), true},
             {"3+50", report(MainTaskEventType::ItemEquipped, Vest), true},
             {"3+50", report(MainTaskEventType::ItemEquipped, Gun), false},
             {"4+50+3", report(MainTaskEventType::ItemLevelChanged, Vest, 3), true},
             {"5+2", report(MainTaskEventType::ItemRecycled, 2), true},
             {"6+4", report(MainTaskEventType::WeaponLevelChanged, 4, 4), true},
             {"6+4", report(MainTaskEventType::ItemLevelChanged, Gun, 4), true},  // and then taken apart
             {"6+4", report(MainTaskEventType::ItemLevelChanged, Vest, 4), false},
             {"7+9", report(MainTaskEventType::WeaponLevelChanged, 4, 9), true},
             {"6+4", [] { Own(Gun, 4); }, true},
             {"7+9", [] { Own(Gun, 4), Own(Gun, 5); }, true},
             {"6+4", [] { Own(Vest, 4); }, false},
         })
        for (bool needsHistory : {true, false}) {
            SCOPED_TRACE(fmt::format("{} {}", goal.target, needsHistory));
            // Task 1 has a goal of 0 and can be claimed at once, which lets the deed happen before
            // task 2 begins. The flag is turned into an int, as fmt would print a bool as true or
            // false.
            Begin(fmt::format("1,1,2+0,,\n2,{},{},,\n", int{needsHistory}, goal.target));
            // Clears what the previous case left in the save, or its items and history would count
            // here too.
            SaveController::ClearSaveAndResetToFirstLevel();
            goal.done();
            ASSERT_TRUE(MainTaskService::TryClaimCurrentReward());
            EXPECT_EQ(CanClaim(), needsHistory && goal.countsBefore);
        }
}

TEST_F(MainTaskTest, ALevelThatHadToBeGainedCanBeLostBeforeTheClaim) {
    Begin("1,0,4+50+3,,\n");
    Own(Vest, 2);
    EXPECT_FALSE(CanClaim());
    ItemData& raised = Own(Vest, 3);
    EXPECT_TRUE(CanClaim());
    // The claim looks at the inventory anew and doesn't rely on the goal having been met a moment
    // ago.
    InventoryFlowRuntime::Model().TryRemoveCommittedInstance(Vest, raised.InstanceId);
    EXPECT_FALSE(MainTaskService::TryClaimCurrentReward());
}

TEST_F(MainTaskTest, TheCampaignsStandCountsWithoutAReport) {
    Begin("1,1,1+12,,\n");
    // Standing in world 1 means level 12 of map 0 lies behind him.
    LevelSave::Get().WorldIndex = 1;
    EXPECT_TRUE(CanClaim());
}

}
