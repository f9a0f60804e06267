/*
 * Plays the workshop through its buttons and checks the outcome in the inventory model. Each test
 * wipes a data folder of its own, starts a player on it, waits for the lobby and puts items
 * straight into the model before it taps anything. From there materials are placed, a making is
 * started and the result page is awaited and closed, after which the item counts must add up. One
 * test copies the save folder while something is made and starts the game from each copy; the last
 * one only takes pictures.
 */
#include "engine/device/BackgroundWriter.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Screen.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/equipment/FailPanelNavigation.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int Coins = 10000001, Cloth = 10010001;
// The same path is tapped again for each further portion: three taps place three lots of cloth, or
// three pieces of gear.
constexpr const char* FirstMaterial = "UIWorkshop/Upper/PackCentral/itemList/Viewport/Content/Material";

InventoryFlowModel& Model() { return InventoryFlowRuntime::Model(); }
int GearCount() { return Model().GetUsedSlotCount(InventoryTab::Equipment); }

// The level is raised first, so that the refresh already sees it.
void UnlockWorkshop() {
    ExperienceController::SetLevelDev(2);
    FunctionUnlockModel::RefreshAllPendingUnlocks();
}

// A failed assertion here returns to the calling test without ending it; the test then goes on to
// its own next step.
void OpenWorkshop(GamePlayer& player) {
    UnlockWorkshop();
    ASSERT_TRUE(player.Tap("Equip"));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("Make"));
    player.Wait(0.3f);
}

// Gives the result page up to 5 seconds to appear and closes it, so that later taps reach the
// workshop again. It returns false when time runs out, because ASSERT macros work only in
// functions that return void; callers assert on the value.
bool WaitForResult(GamePlayer& player) {
    bool isShown = player.WaitUntil([] { return UIGetItemList::IsShown(); }, 5);
    player.Wait(0.5f);
    if (isShown) UIController::GetPage<UIGetItemList>()->Close();
    return isShown;
}

}

TEST(Workshop, GearIsMadeMergedAndTakenApart) {
    // Progress left by an earlier run would upset the counts below.
    std::filesystem::remove_all(TestData("workshop"));
    GamePlayer player(TestData("workshop"));
    ASSERT_TRUE(player.WaitForLobby());
    Model().AddItem(Cloth, 14 * 3, 0);
    Model().AddItem(Coins, 1000, 0);
    // Read after the coins are added, so whatever a new player already owns is part of it and only
    // differences are checked later.
    int coins = Model().GetItemCount(Coins);
    WorkShopSave::Get().AddExperience(50);  // merging needs a workshop of level 2

    OpenWorkshop(player);
    EXPECT_EQ(UIController::GetPage<UIWorkshopMain>()->GetFirstUnlockedCraftConfigRowId(), 101);
    // The list and the recipe page both have a MakeBtn: this tap opens the recipe, the one after
    // the materials are placed starts the making.
    ASSERT_TRUE(player.Tap("MakeBtn"));
    // Owned against needed: 14 * 3 = 42 cloth in the bag, 14 for one piece.
    EXPECT_EQ(Scenes::Find("Wanted")->Child(0).FindChild("Text")->GetComponent<Label>()->Text(), "42/14");
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap(FirstMaterial));
    EXPECT_FALSE(Scenes::Find("Wanted")) << "the materials lie there now";
    ASSERT_TRUE(player.Tap("MakeBtn"));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("cancelBtn"));
    // Waits on after the cancel, so that gear arriving late would still be counted.
    player.Wait(3);
    EXPECT_EQ(GearCount(), 0);
    // The cancelled materials still lie in place, so the making starts again without tapping them.
    // This time it is broken off by leaving the page.
    ASSERT_TRUE(player.Tap("MakeBtn"));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("Return")) << "who leaves takes his materials with him";
    player.Wait(3);
    EXPECT_EQ(Model().GetItemCount(Cloth), 14 * 3);
    EXPECT_EQ(Model().GetItemCount(Coins), coins);

    ASSERT_TRUE(player.Tap("MakeBtn"));
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap(FirstMaterial));
    ASSERT_TRUE(player.Tap("MakeBtn"));
    ASSERT_TRUE(WaitForResult(player));
    EXPECT_EQ(GearCount(), 3);
    EXPECT_EQ(Model().GetItemCount(Cloth), 0);
    // Three pieces at 120 coins each take 360, well within the 1000 added above.
    EXPECT_EQ(Model().GetItemCount(Coins), coins - 3 * 120);

    auto& page = UIController::GetPage<UIWorkshop>()->Object();
    // Both lambdas search the page anew on each call, so they describe whichever recipe is open at
    // that time.
    auto isLeftToChance = [&] { return page.FindDeep("RangeIcon")->IsActive(); };
    auto productName = [&] {
        return page.FindDeep("WeaponParts")->FindDeep("fragmentName")->GetComponent<Label>()->Text();
    };
    UIWorkshop::OpenForRecipe(WorkshopMakeType::Craft, 131);
    EXPECT_FALSE(isLeftToChance());
    EXPECT_EQ(productName(), ItemTable::GetLocalizedNameByItemId(30000101));
    UIWorkshop::OpenForRecipe(WorkshopMakeType::EquipmentRecombine, 201);
    EXPECT_TRUE(isLeftToChance());
    EXPECT_EQ(productName(), "") << "any piece may come out";
    player.Wait(0.1f);
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap(FirstMaterial));
    ASSERT_TRUE(player.Tap("MakeBtn"));
    ASSERT_TRUE(WaitForResult(player));
    // Three pieces went in and one came out.
    EXPECT_EQ(GearCount(), 1);

    ASSERT_TRUE(player.Tap("Return"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap("Convert"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap("MakeBtn"));
    ASSERT_TRUE(player.Tap(FirstMaterial));
    ASSERT_TRUE(player.Tap("FreeMakeBtn"));
    ASSERT_TRUE(WaitForResult(player));
    EXPECT_EQ(GearCount(), 0);
    // Crafting had used up the cloth, so what is here now came from the gear taken apart.
    EXPECT_GE(Model().GetItemCount(Cloth), 2);
    // The first Return leads from the recipe to the list, the second from the list to the
    // inventory.
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(player.Tap("Return"));
        player.Wait(0.1f);
    }
    EXPECT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
}

TEST(Workshop, RareGearIsTakenApartOnlyAfterAQuestion) {
    std::filesystem::remove_all(TestData("workshop-rare"));
    GamePlayer player(TestData("workshop-rare"));
    ASSERT_TRUE(player.WaitForLobby());
    UnlockWorkshop();
    Model().AddItem(50010301, 1, 1);
    ASSERT_TRUE(player.Tap("Equip"));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("Equipment"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap("Recycle"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap("MakeBtn")) << "gear is taken apart in the workshop";
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap(FirstMaterial));
    // The orange one keeps it.
    for (const char* answer : {"UIBtnsConfirmTips/OK/abandonbg", "UIBtnsConfirmTips/Cancel/abandonbg"}) {
        ASSERT_TRUE(player.Tap("FreeMakeBtn"));
        player.Wait(5);
        player.Picture("workshop-take-apart-rare");
        EXPECT_EQ(GearCount(), 1);
        ASSERT_TRUE(player.Tap(answer));
    }
    ASSERT_TRUE(WaitForResult(player));
    EXPECT_EQ(GearCount(), 0);
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(player.Tap("Return"));
        player.Wait(0.1f);
    }
    EXPECT_TRUE(UIController::GetPage<UIInventoryMain>()->IsCurrentTab(InventoryTab::Equipment)) << "where he was";
}

TEST(Workshop, AFullGearTabLeadsToWhereGearIsTakenApart) {
    std::filesystem::remove_all(TestData("workshop-full"));
    GamePlayer player(TestData("workshop-full"));
    ASSERT_TRUE(player.WaitForLobby());
    int room = Model().GetSlotCapacity(InventoryTab::Equipment);
    // Fills every slot of the tab. Cloth and coins for one piece are added below, so room is the
    // only thing lacking.
    Model().AddItem(50010101, room, 1);
    Model().AddItem(Cloth, 14, 0);
    Model().AddItem(Coins, 1000, 0);
    UIWorkshop::OpenForRecipe(WorkshopMakeType::Craft, 101);
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap(FirstMaterial));
    ASSERT_TRUE(player.Tap("MakeBtn"));
    player.Wait(0.1f);
    // In this question Cancel is the button that leads to the list where gear is taken apart.
    ASSERT_TRUE(player.Tap("UIBtnsConfirmTips/Cancel/abandonbg"));
    player.Wait(0.1f);
    ASSERT_TRUE(UIController::IsDisplayed<UIWorkshopMain>());
    ASSERT_TRUE(player.Tap("MakeBtn"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap(FirstMaterial));
    ASSERT_TRUE(player.Tap("FreeMakeBtn"));
    ASSERT_TRUE(WaitForResult(player));
    // One piece was taken apart and the craft that was turned away made nothing, so exactly one
    // slot is free.
    EXPECT_EQ(GearCount(), room - 1);
}

TEST(Workshop, OpensAfterADefeatForWhoeverWantsToMakeSomething) {
    std::filesystem::remove_all(TestData("workshop-defeat"));
    GamePlayer player(TestData("workshop-defeat"));
    ASSERT_TRUE(player.WaitForLobby());
    // Has to be set before the tap, as it makes Equip end in the workshop and not in the
    // inventory.
    FailPanelMakeWeaponsNavigation::SetPending();
    ASSERT_TRUE(player.Tap("Equip"));
    player.Wait(0.5f);
    EXPECT_TRUE(UIController::IsDisplayed<UIWorkshopMain>());
    EXPECT_FALSE(UIController::IsDisplayed<UIInventoryMain>());
}

// What lies on the disk at any moment is what the next start finds.
TEST(Workshop, AGameThatEndsWhileSomethingIsMadeLosesAndDoublesNothing) {
    constexpr int Moments = 8;
    std::filesystem::remove_all(TestData("workshop-killed"));
    auto copy = [](int moment) { return TestData("workshop-killed") / std::to_string(moment); };
    {
        // The block ends this game before the copies are opened one by one below.
        GamePlayer player(TestData("workshop-killed") / "played");
        ASSERT_TRUE(player.WaitForLobby());
        Model().AddItem(Cloth, 14, 0);
        // Tops the coins up to exactly the price: a player with 100 gets 20 more. After the making
        // there must be none left, so each copy can hold only 120 or 0.
        Model().AddItem(Coins, 120 - Model().GetItemCount(Coins), 0);
        UIWorkshop::OpenForRecipe(WorkshopMakeType::Craft, 101);
        player.Wait(0.2f);
        ASSERT_TRUE(player.Tap(FirstMaterial));
        ASSERT_TRUE(player.Tap("MakeBtn"));
        for (int moment = 0; moment < Moments; ++moment) {
            // Copy 0 is taken right after the tap, before waiting for the gear; the others follow
            // once the gear is in the model, 0.02 seconds or more apart.
            if (moment == 1) {
                ASSERT_TRUE(player.WaitUntil([] { return GearCount() == 1; }, 5));
            }
            // Lets queued writes finish first, so that the copy isn't taken in the middle of one.
            BackgroundWriter::Finish();
            std::filesystem::copy(TestData("workshop-killed") / "played", copy(moment),
                                  std::filesystem::copy_options::recursive);
            player.Wait(0.02f);
        }
    }
    std::vector<int> gear;
    for (int moment = 0; moment < Moments; ++moment) {
        GamePlayer player(copy(moment));
        ASSERT_TRUE(player.WaitForLobby());
        gear.push_back(GearCount());
        // A save must be wholly before or wholly after the making: no gear with 14 cloth and 120
        // coins, or gear with neither. Gear beside unspent cloth would be doubling, no gear and no
        // cloth a loss.
        EXPECT_EQ(Model().GetItemCount(Cloth), gear.back() ? 0 : 14) << moment;
        EXPECT_EQ(Model().GetItemCount(Coins), gear.back() ? 0 : 120) << moment;
    }
    // The first and last copies must lie on either side of the making; if all held the same state,
    // the checks above would prove little.
    EXPECT_EQ(gear.front(), 0);
    EXPECT_EQ(gear.back(), 1);
}

// Every page and state, to be laid beside their designs: build/pictures/play/workshop-*.png.
class WorkshopPictures : public testing::TestWithParam<const char*> {};

// The lambda names the runs after their language, so they end in /en and /cn and not in /0 and /1.
INSTANTIATE_TEST_SUITE_P(Languages, WorkshopPictures, testing::Values("en", "cn"),
                         [](const auto& language) { return std::string(language.param); });

TEST_P(WorkshopPictures, Take) {
    std::string language = GetParam();
    // Chinese is paired with a tall screen of 1080 by 2400 and a notch of 80, English with 1080 by
    // 1920 and none, so two runs cover both layouts.
    bool isTall = language == "cn";
    std::filesystem::remove_all(TestData("workshop-pictures"));
    GamePlayer player(TestData("workshop-pictures"), 1080, isTall ? 2400 : 1920);
    Screen::SetNotch({0, isTall ? 80.0f : 0.0f, 0, 0});
    LanguageTable::SetCurrentLanguageColumnName(language);
    ASSERT_TRUE(player.WaitForLobby());
    auto picture = [&](const std::string& name) { player.Picture("workshop-" + name + "-" + language); };

    WorkShopSave::Get().AddExperience(306);
    // Only the first element names std::pair; the list takes its type from it and the bare braces
    // are converted to that.
    for (auto [item, count] : {std::pair(Coins, 4900),
                               {10010001, 74},
                               {10010002, 41},
                               {10010003, 36},
                               {10010004, 12},
                               {30000101, 148},
                               {30000201, 36},
                               {30000301, 12},
                               {40000101, 7}})
        Model().AddItem(item, count, 0);
    for (int item : {50010101, 50010101, 50010201, 50020101, 50020301, 50020401, 50010301, 50030101, 50030301, 50040301,
                     50040501, 50020201})
        Model().AddItem(item, 1, 1);
    // Locks the second piece of gear before any picture is taken; the twelve pieces added above
    // make sure that index 1 exists.
    Model().GetItemDatas(ItemTableType::Unknown, BigType::Equipment, 0)[1]->SetLocked(true);

    OpenWorkshop(player);
    picture("list");
    auto& list = *UIController::GetPage<UIWorkshopMain>()->GetComponentInChildren<ScrollView>();
    list.SetVerticalPosition(0);
    player.Wait(0.2f);
    picture("list-end");
    ASSERT_TRUE(player.Tap("Convert"));
    player.Wait(0.2f);
    picture("convert");

    // Jumps straight to a recipe without going back through the list, then lets the page settle
    // before it is tapped or pictured.
    auto open = [&](WorkshopMakeType type, int id) {
        UIWorkshop::OpenForRecipe(type, id);
        player.Wait(0.2f);
    };
    open(WorkshopMakeType::Craft, 113);
    picture("recipe-empty");
    ASSERT_TRUE(player.Tap(FirstMaterial));
    player.Wait(0.2f);
    picture("recipe-choose");
    open(WorkshopMakeType::EquipmentRecombine, 203);
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap(FirstMaterial));
    player.Wait(0.2f);
    picture("recipe");
    ASSERT_TRUE(player.Tap("MakeBtn"));
    player.Wait(1);
    picture("recipe-making");
    // Cancelled, so the three pieces aren't used up before the later pictures.
    ASSERT_TRUE(player.Tap("cancelBtn"));
    open(WorkshopMakeType::Decompose, 302);
    // This recipe asks for an amount first, so the material is placed only after Confirm.
    ASSERT_TRUE(player.Tap(FirstMaterial));
    player.Wait(0.5f);
    picture("recipe-amount");
    ASSERT_TRUE(player.Tap("Confirm"));
    player.Wait(0.5f);
    picture("recipe-free");
    open(WorkshopMakeType::Decompose, 301);
    picture("recipe-gear");
    // The notch belongs to Screen and not to the player, so tests run later in the same process
    // would otherwise keep it.
    Screen::SetNotch({});
}

}
