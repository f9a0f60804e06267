/*
 * Checks that a workshop recipe carries a red dot exactly while the inventory covers it. The test
 * writes small tables, subscribes the sync to the inventory model and then adds or removes items
 * step by step. It asks for no update in between, so the marks have to follow from the changes of
 * the model alone.
 */
#include "game/interface/framework/RedDotManager.h"
#include "game/pages/lobby/WorkshopCraftRedDotSync.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

class RedDotSyncTest : public GameTest {};

TEST_F(RedDotSyncTest, ARecipeIsMarkedWhileItCanBeMade) {
    WriteTable("ItemTable",
               "ItemId,TextId,Quality,BigType\n1,coin,1,1\n30,cloth,2,1\n31,brass,1,1\n40,spring,2,4\n20,gun,2,2");
    WriteTable("WorkShopLevelUpTable", "Level,Exp\n1,10\n2,10\n3,0");
    WriteTable("WorkShopMakeFunctionTable",
               "ID,MakeType,NeedType,BigType,Quality,TypeItemNumbers,NeedItems,NeedMoney,UnlockLevel\n"
               "1,1,1,0,0,0,30+3;31+1,1+500,1\n"  // listed materials
               "2,1,1,0,2,0,31+1,,1\n"            // the same, but brass is not good enough
               "3,1,2,4,2,5,,,1\n"                // five parts of a quality
               "4,1,2,2,2,5,,,1\n"                // one weapon is always enough
               "5,1,1,0,0,0,30+1,,2\n"            // for a grown workshop
               "6,3,1,0,0,0,30+1,,1");            // no crafting
    auto& model = InventoryFlowRuntime::Model();
    WorkshopCraftRedDotSync::EnsureSubscribed(model);
    // Joins the numbers of the marked recipes, so "13" means 1 and 3.
    auto marked = [] {
        std::string ids;
        for (int id = 1; id <= 6; ++id)
            if (RedDotManager::GetRedDotCount(RedDotPath::WithNumber(RedDotPath::Workshop, id)))
                ids += std::to_string(id);
        return ids;
    };
    model.AddItem(30, 3, 1);
    model.AddItem(31, 1, 1);
    // One coin short of the 500 that recipe 1 needs, with its materials complete.
    model.AddItem(1, 499, 1);
    EXPECT_EQ(marked(), "");
    model.AddItem(1, 1, 1);
    EXPECT_EQ(marked(), "1");
    // Four of the five parts for recipe 3; the fifth follows below.
    model.AddItem(40, 4, 1);
    EXPECT_EQ(marked(), "1");
    model.AddItem(40, 1, 1);
    EXPECT_EQ(marked(), "13");
    // Recipe 4 asks for 5 in its row, yet a single gun marks it.
    model.AddItem(20, 1, 1);
    EXPECT_EQ(marked(), "134");
    // Leaves 2 cloths of the 3 for recipe 1, so its mark goes. They would still do for 5 and 6,
    // which stay unmarked because of their level and kind.
    model.UpdateItem(30, -1);
    EXPECT_EQ(marked(), "34");
}

}
