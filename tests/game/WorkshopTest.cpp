/*
 * Tests the workshop from the bench to the finished product: what a press puts on the bench, how
 * many batches lie there, what stands in the way, and what settling takes and gives. The bench
 * only notes pieces; they stay in the backpack until Settle. So the usual order is to add items,
 * press, ask for an obstacle and then settle. The tables are small, and most expected numbers are
 * batches times the amounts of a recipe.
 */
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "game/rules/workshop/WorkshopCraft.h"
#include "game/rules/workshop/WorkshopMaterials.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using enum WorkshopMakeType;

// Coins are 1, cloth 10, brass 11, parts 30 and 31, springs 40. Gear is 50 + quality.
class WorkshopTest : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        WriteTable("ItemTable",
                   "ItemId,TextId,Quality,BigType,SmallType,TabType\n1,coin,1,1,1,2\n10,cloth,1,1,1,2\n"
                   "11,brass,1,1,1,2\n30,quick,1,3,1,2\n31,heavy,1,3,1,2\n40,spring,1,4,1,2\n"
                   "51,coat1,1,5,5001,3\n52,coat2,2,5,5001,3\n53,coat3,3,5,5001,3\n54,coat4,4,5,5001,3");
        WriteTable("WorkShopLevelUpTable", "Level,Exp\n1,10\n2,20\n3,0");
        // 200 gives three cloth and one brass, 201 one brass, 101 a coat of quality 2 and 102 one
        // of quality 3.
        WriteTable("DropPoolTable",
                   "DropID,MustDropItem,RandomItem,IsSummedWeights,IsUnique,RandomTimes,WeaponLevelMin,WeaponLevelMax\n"
                   "101,52+1+1,,0,0,1,0,0\n102,53+1+1,,0,0,1,0,0\n200,10+3+3;11+1+1,,0,0,1,0,0\n201,11+1+1,,0,0,1,0,0");
    }

    // A recipe with fixed lines of item and count, all of which a batch needs.
    static WorkShopFunctionRow Recipe(WorkshopMakeType type, std::vector<WorkshopNeedStack> needs) {
        WorkShopFunctionRow recipe;
        recipe.Id = 7;
        recipe.MakeType = type;
        recipe.NeedType = 1;
        recipe.NeedItems = std::move(needs);
        return recipe;
    }
    // A recipe that takes anything of one category, as long as the number for a batch is reached.
    static WorkShopFunctionRow Recipe(WorkshopMakeType type, BigType category, int perBatch) {
        WorkShopFunctionRow recipe = Recipe(type, {});
        recipe.NeedType = 2;
        recipe.BigType = category;
        recipe.TypeItemNumbers = perBatch;
        return recipe;
    }
    static WorkshopCommittedSlot Gear(int itemId) {
        // Counts down from -1 over all the tests, so no two pieces made here are the same one. The
        // last field is the line of the recipe, and gear belongs to none.
        static std::int64_t lastId = 0;
        return {itemId, 1, --lastId, -1};
    }
    // Presses the material of that item; what the player is asked for is taken in full.
    WorkshopPress Press(const WorkShopFunctionRow& recipe, int itemId) {
        // The list is made anew for each press, so it already leaves out what lies on the bench.
        // The loop ends with the first row of the item, right after the bench has changed.
        for (const WorkshopPackRow& row : WorkshopMaterials::List(Model(), recipe, bench)) {
            if (row.ItemId != itemId) continue;
            WorkshopPress press = WorkshopMaterials::Press(Model(), recipe, bench, row);
            // A refused press has a count of zero and puts nothing down.
            if (int count = press.Commits + press.AsksUpTo) WorkshopMaterials::Commit(bench, recipe, row, count);
            return press;
        }
        // Tells a material that isn't listed from one that was refused; no expected refusal has
        // this text.
        return {.RefusalTextId = "not there"};
    }
    // Empty when nothing stands in the way.
    std::string_view Obstacle(const WorkShopFunctionRow& recipe) {
        return WorkshopCraft::FindObstacle(Model(), recipe, bench).TextId;
    }

    static InventoryFlowModel& Model() { return InventoryFlowRuntime::Model(); }
    WorkshopBench bench;
};

TEST_F(WorkshopTest, ABenchMakesWholeBatchesOnly) {
    WorkShopFunctionRow coat = Recipe(Craft, {{10, 2}, {11, 3}}), cog = Recipe(Upgrade, {{40, 3}});
    cog.BigType = BigType::Part;
    WorkShopFunctionRow anyFive = Recipe(Craft, BigType::Fragment, 5), apart = Recipe(Decompose, BigType::Fragment, 5),
                        apartByLine = Recipe(Decompose, {{10, 2}, {11, 3}}),
                        merge = Recipe(EquipmentRecombine, BigType::Equipment, 3),
                        gearApart = Recipe(Decompose, BigType::Equipment, 1);
    // The last number is the line of the recipe that the slot fills, 0 for cloth and 1 for brass.
    const WorkshopCommittedSlot cloth{10, 2, 0, 0}, brass{11, 3, 0, 1}, spring{40, 1, 0, 0};
    const struct {
        const char* what;
        // Two cases make their recipe on the spot. Bound in a braced aggregate, it lives as long
        // as the table does.
        const WorkShopFunctionRow& recipe;
        // The sum alone isn't enough: two cloth for a recipe of one cloth and one brass are no
        // batch. Merges want three of the same quality, so coats of three qualities don't count
        // either.
        std::vector<WorkshopCommittedSlot> slots;
        // batches is zero as soon as something is left over, as with seven parts at five a batch.
        // countsTowards is what the begun batches need in full, 10 in that case, and what one
        // batch needs on an empty bench.
        int batches, countsTowards;
    } cases[] = {
        {"nothing", coat, {}, 0, 5},
        {"each once", coat, {cloth, brass}, 1, 5},
        {"each twice", coat, {cloth, brass, brass, cloth}, 2, 10},
        {"one too many", coat, {cloth, brass, cloth}, 0, 10},
        {"the right number of the wrong thing",
         Recipe(Craft, {{10, 1}, {11, 1}}),
         {{10, 1, 0, 0}, {10, 1, 0, 0}},
         0,
         2},
        {"the right sum of the wrong things", coat, {{10, 5, 0, 0}}, 0, 5},
        {"a category", anyFive, {{30, 5}, {31, 5}}, 2, 10},
        {"one part", cog, {spring}, 0, 3},
        {"three parts", cog, {spring, spring, spring}, 1, 3},
        {"four parts", cog, {spring, spring, spring, spring}, 0, 6},
        {"from several piles", apart, {{30, 3}, {31, 2}}, 1, 5},
        {"a batch that was begun", apart, {{30, 7}}, 0, 10},
        {"a line in two goes", Recipe(Decompose, {{10, 4}}), {{10, 2, 0, 0}, {10, 2, 0, 0}}, 1, 4},
        {"the first line", apartByLine, {{10, 1, 0, 0}}, 0, 2},
        {"the second line", apartByLine, {{10, 2, 0, 0}, {11, 1, 0, 1}}, 0, 5},
        {"the second batch", apartByLine, {{10, 4, 0, 0}, {11, 3, 0, 1}}, 0, 10},
        {"gear taken apart", gearApart, {Gear(51), Gear(53)}, 2, 2},
        {"two of a kind", merge, {Gear(51), Gear(51)}, 0, 3},
        {"three qualities", merge, {Gear(51), Gear(52), Gear(53)}, 0, 3},
        {"two merges", merge, {Gear(52), Gear(53), Gear(52), Gear(53), Gear(52), Gear(53)}, 2, 6},
        {"a merge and two left over", merge, {Gear(52), Gear(52), Gear(52), Gear(53), Gear(53)}, 0, 6},
    };
    for (const auto& [what, recipe, slots, batches, countsTowards] : cases) {
        EXPECT_EQ(WorkshopBench{slots}.ResolveBatchCount(recipe), batches) << what;
        EXPECT_EQ(WorkshopBench{slots}.CountTowards(recipe), countsTowards) << what;
    }
}

TEST_F(WorkshopTest, APressTakesAShareAndNeverMoreThanThereIs) {
    // Seven cloth at three a coat: two presses take six, and the third is refused over the last
    // one, which stays in the list.
    Model().AddItem(10, 7, 1);
    Model().AddItem(11, 9, 1);
    WorkShopFunctionRow coat = Recipe(Craft, {{10, 3}});
    EXPECT_EQ(Press(coat, 10).Commits, 3);
    EXPECT_EQ(Press(coat, 10).Commits, 3);
    EXPECT_EQ(Press(coat, 10), (WorkshopPress{.RefusalTextId = "WorkShopCannotCraftMore"}));
    EXPECT_EQ(WorkshopMaterials::List(Model(), coat, bench).front().Count, 1);

    auto lack = [](int missing, int itemId) {
        // The refusal when the backpack itself holds too little, with the item that is short and
        // by how much.
        return WorkshopPress{.RefusalTextId = "ui-details-lack-material", .Missing = missing, .MissingItemId = itemId};
    };
    bench = {};
    // Twelve brass are needed and nine are there, so three are missing. The second press on cloth
    // names the brass too, since that is what stops the coat.
    WorkShopFunctionRow fineCoat = Recipe(Craft, {{10, 5}, {11, 12}});
    EXPECT_EQ(Press(fineCoat, 11), lack(3, 11));
    EXPECT_EQ(Press(fineCoat, 10).Commits, 5);
    EXPECT_EQ(Press(fineCoat, 10), lack(3, 11)) << "there is enough cloth for one";

    bench = {};
    WorkShopFunctionRow warmCoat = Recipe(Craft, {{10, 4}, {11, 6}});
    EXPECT_EQ(Press(warmCoat, 10).Commits, 4);
    // Cloth for one coat is down but no brass. A second share of cloth has to wait for the first
    // six brass.
    EXPECT_EQ(Press(warmCoat, 10),
              (WorkshopPress{.RefusalTextId = "text_workshop_add", .Missing = 6, .MissingItemId = 11}))
        << "the other material isn't on the bench yet";
    // The eighth cloth makes two shares of four. Brass then runs out: nine less the six on the
    // bench leave three, half of the next share.
    Model().AddItem(10, 1, 1);
    EXPECT_EQ(Press(warmCoat, 11).Commits, 6);
    EXPECT_EQ(Press(warmCoat, 10).Commits, 4);
    EXPECT_EQ(Press(warmCoat, 11), lack(3, 11)) << "he owns nine";

    bench = {};
    WorkShopFunctionRow apart = Recipe(Decompose, {{10, 2}, {11, 3}});
    // Eight cloth would do for four batches, nine brass for three. The smaller number holds for
    // both lines: 3 * 2 = 6 and 3 * 3 = 9.
    EXPECT_EQ(WorkshopMaterials::GetRemainingCommitBudget(Model(), apart, bench, 0), 6);
    EXPECT_EQ(WorkshopMaterials::GetRemainingCommitBudget(Model(), apart, bench, 1), 9);
    // Taking apart asks the player for an amount instead of committing it, here up to the share of
    // one batch.
    EXPECT_EQ(Press(apart, 10).AsksUpTo, 2);
}

TEST_F(WorkshopTest, PartsAreTakenApartInWholeBatchesOfAnyKind) {
    WorkShopFunctionRow apart = Recipe(Decompose, BigType::Fragment, 5);
    Model().AddItem(30, 12, 1);
    EXPECT_EQ(Press(apart, 30).AsksUpTo, 5);
    EXPECT_EQ(Press(apart, 30).AsksUpTo, 5);
    // Two of the twelve are left, too few for a batch of five. Both presses went into the same
    // slot, which now holds ten.
    EXPECT_EQ(Press(apart, 30).RefusalTextId, "WorkShopCannotCraftMore");
    EXPECT_EQ(bench.Slots, (std::vector<WorkshopCommittedSlot>{{30, 10, 0, -1}}));

    bench = {};
    // Leaves 3 of the 12. With four heavy ones there are seven, enough for one batch: all three
    // quick ones, then two heavy ones to fill up the five. The remaining two are refused.
    Model().UpdateItem(30, -9);
    Model().AddItem(31, 4, 1);
    EXPECT_EQ(Press(apart, 30).AsksUpTo, 3);
    EXPECT_EQ(Press(apart, 31).AsksUpTo, 2);
    EXPECT_EQ(Press(apart, 31).RefusalTextId, "WorkShopCannotCraftMore");
}

TEST_F(WorkshopTest, GearInUseStaysOffTheBench) {
    // Three equal coats become three pieces: the first is locked, the second worn, the third free.
    std::vector<ItemData*> coats = Model().AddItem(52, 3, 1);
    coats[0]->SetLocked(true);
    ASSERT_TRUE(EquipmentWearSlots::TryEquip(coats[1]->InstanceId));
    for (auto [type, locked] : {std::pair(Decompose, "WorkShop-Equip-Lock-Decompose"),
                                std::pair(EquipmentRecombine, "WorkShop-Equip-Lock-Craft")}) {
        // One piece is a batch, so a refusal can't come from having too few.
        WorkShopFunctionRow recipe = Recipe(type, BigType::Equipment, 1);
        // Kept by piece and not by item, because all three have the same item number.
        std::map<std::int64_t, std::string_view> refusals;
        for (const WorkshopPackRow& row : WorkshopMaterials::List(Model(), recipe, bench))
            refusals[row.InstanceId] = WorkshopMaterials::Press(Model(), recipe, bench, row).RefusalTextId;
        EXPECT_EQ(refusals[coats[0]->InstanceId], locked);
        EXPECT_EQ(refusals[coats[1]->InstanceId], "ui-details-unequip-first");
        EXPECT_EQ(refusals[coats[2]->InstanceId], "");
    }
}

TEST_F(WorkshopTest, EverythingIsTestedBeforeAnythingIsTaken) {
    WorkShopFunctionRow recipe = Recipe(Craft, {{10, 2}});
    recipe.NeedMoney = {{1, 100}};
    recipe.ShowItemIcon = {11, 5};
    recipe.Exp = 12;
    Model().AddItem(10, 4, 1);
    // Two batches cost 200 coins, so this is one short.
    Model().AddItem(1, 199, 1);
    Press(recipe, 10);
    Press(recipe, 10);
    EXPECT_EQ(WorkshopCraft::FindObstacle(Model(), recipe, bench),
              (WorkshopObstacle{"WorkShopNeedMoneyShortageFmt", 1}));
    Model().UpdateItem(1, 1);
    // Three cloth remain while the bench holds two times two. The check has to add up the slots
    // that draw on the same item.
    Model().UpdateItem(10, -1);
    EXPECT_EQ(Obstacle(recipe), "WorkShopCraftConsumeFailed") << "each half is there, but not both";
    Model().UpdateItem(10, 1);
    ASSERT_EQ(Obstacle(recipe), "");

    // One point beforehand and two batches of 12 make 25. Level 1 takes 10, and the other 15 fall
    // short of the 20 for level 3.
    WorkShopSave::Get().AddExperience(1);
    WorkshopYield yield = WorkshopCraft::Settle(Model(), recipe, bench);
    ASSERT_EQ(yield.Items.size(), 1u);
    // Two batches of five brass arrive as one stack.
    EXPECT_EQ(yield.Items[0]->Count, 10);
    EXPECT_EQ(Model().GetItemCount(1), 0);
    EXPECT_EQ(Model().GetItemCount(10), 0);
    EXPECT_EQ(Model().GetItemCount(11), 10);
    EXPECT_EQ(WorkShopSave::Get().TotalExperience, 25);
    EXPECT_EQ(WorkShopSave::Get().Level, 2);

    // Material and price at once: one is not enough for both.
    WorkShopFunctionRow greedy = Recipe(Craft, {{11, 10}});
    // The ten brass made above cover the material, but the price takes an eleventh.
    greedy.NeedMoney = {{11, 1}};
    bench = {};
    Press(greedy, 11);
    EXPECT_EQ(Obstacle(greedy), "WorkShopNeedMoneyShortageFmt");
}

TEST_F(WorkshopTest, MergedGearComesFromThePoolOfItsQuality) {
    WorkShopFunctionRow merge = Recipe(EquipmentRecombine, BigType::Equipment, 3);
    // The pools stand in the order of quality: merging quality 1 draws from 101 and gives a 52,
    // quality 2 draws from 102 and gives a 53.
    merge.DropPoolId = "101;102";
    auto put = [&](int itemId, int count) {
        // Put down by hand, but with the numbers of real pieces, because settling has to find them
        // in the backpack.
        for (ItemData* piece : Model().AddItem(itemId, count, 1))
            bench.Slots.push_back({piece->ItemId, 1, piece->InstanceId, -1});
    };
    put(51, 3);
    put(54, 3);
    // Two pools are named, so there is none for quality 4.
    EXPECT_EQ(Obstacle(merge), "WorkShopEquipmentRecombinePoolMissing");
    // Takes the three of quality 4 off the bench again; they stay in the backpack.
    bench.Slots.resize(3);
    put(52, 3);
    ASSERT_EQ(Obstacle(merge), "");
    WorkshopYield yield = WorkshopCraft::Settle(Model(), merge, bench);
    ASSERT_EQ(yield.Items.size(), 2u);
    EXPECT_EQ(yield.Items[0]->ItemId, 52);
    EXPECT_EQ(yield.Items[1]->ItemId, 53);
    // Three untouched pieces and two new ones. The six merged pieces are gone, although the bench
    // still names them.
    EXPECT_EQ(Model().GetUsedSlotCount(InventoryTab::Equipment), 5) << "three of quality 4 were left alone";
    EXPECT_EQ(Obstacle(merge), "WorkShopCraftConsumeFailed") << "these pieces are gone";
}

TEST_F(WorkshopTest, PoolsAreRolledForEveryBatchAndTheProductMultipliesThem) {
    WorkShopFunctionRow apart = Recipe(Craft, {{30, 1}});
    // The entry in the middle is no number and is passed over, and the space before it does no
    // harm.
    apart.DropPoolId = "200; x;201";
    apart.ShowItemIcon = {10, 2};
    Model().AddItem(30, 3, 1);
    for (int i = 0; i < 3; ++i) Press(apart, 30);
    WorkshopCraft::Settle(Model(), apart, bench);
    // Three batches, three cloth from pool 200, times the two of the product. Brass comes once
    // from both pools, so 3 * 2 * 2. The product itself isn't added on top.
    EXPECT_EQ(Model().GetItemCount(10), 3 * 3 * 2);
    EXPECT_EQ(Model().GetItemCount(11), 3 * 2 * 2);
}

TEST_F(WorkshopTest, OnlyWhatAddsGearNeedsRoomForIt) {
    WorkShopFunctionRow coat = Recipe(Craft, {{10, 1}});
    coat.ShowItemIcon = {51, 1};
    WorkShopFunctionRow merge = Recipe(EquipmentRecombine, BigType::Equipment, 3);
    // Gear among the needs must not be taken for gear that is made.
    merge.NeedItems = {{52, 1}};
    WorkShopFunctionRow apart = Recipe(Decompose, BigType::Equipment, 1);
    apart.NeedItems = {{10, 2}};
    EXPECT_TRUE(WorkshopCraft::AddsGear(coat, {{{10, 1, 0, 0}}}));
    // A merge gives one piece for three, so it frees room instead of needing it.
    EXPECT_FALSE(WorkshopCraft::AddsGear(merge, {{Gear(51), Gear(51), Gear(51)}}));
    EXPECT_FALSE(WorkshopCraft::AddsGear(apart, {{Gear(51)}}));
}

// One id in both tables: two recipes, unless their types are the same.
TEST_F(WorkshopTest, RecipesAreListedOnceByType) {
    std::string columns = "ID,Name,MakeType,ShowItemIcon,NeedItems\n";
    // Row 3 has neither a product nor needs and is left out of the list.
    WriteTable("WorkShopMakeFunctionTable", columns + "1,make,1,10+1,\n2,make,1,10+1,\n3,empty,1,,");
    // Row 1 has the id and type of a recipe in the first table, which wins. Row 2 shares just the
    // id, its type is Decompose, so it stays a recipe of its own.
    WriteTable("WorkShopChangeFunctionTable", columns + "1,change,1,10+1,\n2,change,3,,11+2\n4,unknown,9,10+1,");
    auto names = [](WorkshopMakeType type) {
        std::string all;
        for (const auto* recipe : WorkshopRecipes::OfType(type)) all += fmt::format("{}{} ", recipe->Name, recipe->Id);
        return all;
    };
    EXPECT_EQ(names(Craft), "make1 make2 ");
    EXPECT_EQ(names(Decompose), "change2 ");
}

}
