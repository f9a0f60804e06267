/*
 * Checks what happens when something would put an item into a backpack that is full. A table lists
 * the ways to run into that, each with the tab to fill and the taps that provoke the question; the
 * fixture prepares a player who can afford and reach them all. The one test runs each entry with
 * both answers, follows where the answer leads, returns to the lobby and at last starts a level.
 * The second answer uses the same game as the first, so each round has to end at home.
 */
#include "engine/Application.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"
#include "tests/play/Scrolling.h"

namespace Tolvane {

using namespace Engine;

namespace {

InventoryFlowModel& Model() { return InventoryFlowRuntime::Model(); }

// As a finger does: the shop is a long list.
void TapInShop(GamePlayer& player, std::string_view path) {
    EXPECT_TRUE(player.Tap("Shop"));
    player.Wait(0.5f);
    auto& list = *UIController::GetPage<UIShoppingMenu>()->GetComponentInChildren<ScrollView>();
    // The card is looked up below the list's content, so the path starts there and not at the
    // page.
    const RectTransform& card = *RectTransform::Of(*list.Content()->Object().FindChild(path));
    ScrollTo(card);
    player.Wait(0.5f);
    // Pressed by its rectangle after the scrolling has settled, because the middle is worked out
    // at the moment of the press.
    player.Press(card);
}

void TapParcel(GamePlayer& player, std::string_view parcel, std::string_view wayToOpenIt) {
    // The first tap selects the parcel; the pause gives its choice of ways time to appear before
    // one of them is tapped.
    EXPECT_TRUE(player.Tap(parcel));
    player.Wait(0.4f);
    EXPECT_TRUE(player.Tap(wayToOpenIt));
}

void TapSupply(GamePlayer& player, std::string_view button) {
    // Adds ten minutes of background time before the supply is opened, and the wait lets the game
    // take them in.
    Application::AddBackgroundTime(600);
    player.Wait(1.2f);
    EXPECT_TRUE(player.Tap("SupplyBtn"));
    player.Wait(0.5f);
    EXPECT_TRUE(player.Tap(button));
}

// One way to meet the full backpack. The tab is the one that gets filled, and it also decides
// which page the answer Cancel must lead to. The name becomes part of the test's name, where
// GoogleTest takes only letters, digits and underscores.
struct Question {
    const char* name;
    InventoryTab tab;
    void (*ask)(GamePlayer& player);
};
// GoogleTest finds this by its name and argument, and PrintToStringParamName takes the test's name
// from what it prints.
void PrintTo(const Question& question, std::ostream* out) { *out << question.name; }

using enum InventoryTab;
// The lambdas capture nothing, so they turn into plain function pointers and the table can be
// constexpr.
constexpr Question Questions[] = {
    {"start", Weapons, [](GamePlayer& player) { EXPECT_TRUE(player.Tap("StarBtn")); }},
    {"tower", Weapons,
     [](GamePlayer& player) {
         EXPECT_TRUE(player.Tap("Chanllenge"));
         player.Wait(0.5f);
         EXPECT_TRUE(player.Tap("UITrialTower/content/Start"));
     }},
    {"task", Weapons, [](GamePlayer& player) { EXPECT_TRUE(player.Tap("Pill")); }},
    {"supply_for_ad", Weapons, [](GamePlayer& player) { TapSupply(player, "ReceiveAward"); }},
    {"supply_for_diamonds", Weapons, [](GamePlayer& player) { TapSupply(player, "ReceiveAward01"); }},
    {"parcel_for_ad", Weapons, [](GamePlayer& player) { TapParcel(player, "TreasureBox01", "ADOpen"); }},
    {"parcel_for_diamonds", Weapons, [](GamePlayer& player) { TapParcel(player, "TreasureBox03", "DiamondOpen"); }},
    {"parcel_ready", Weapons, [](GamePlayer& player) { EXPECT_TRUE(player.Tap("TreasureBox02")); }},
    {"parcel_of_victory", Weapons,
     [](GamePlayer& player) {
         // The backpack came in full, and starting a level with it full would raise the question
         // too early, as the entry "start" shows. So the weapons go out here and the backpack is
         // filled again once the level is won.
         for (const ItemData* weapon : Model().GetItemDatas(Weapons))
             Model().TryRemoveCommittedInstance(weapon->ItemId, weapon->InstanceId);
         LevelSave::Get().LevelIndex = 5;  // always gives a big one
         ASSERT_TRUE(player.StartLevel());
         player.Wait(1);
         // Ends the level at once instead of playing it.
         LevelController::OnLevelCompleted();
         ASSERT_TRUE(player.WaitUntil([] { return UIController::IsDisplayed<UIComplete>(); }, 10));
         player.Wait(5);
         Kit::FillBackpack(Weapons);
         EXPECT_TRUE(player.Tap("NewOpen"));
     }},
    {"shop_gun", Weapons, [](GamePlayer& player) { TapInShop(player, "WeaponPurchase/WeaponCard01/BuyText"); }},
    {"shop_parcel", Weapons, [](GamePlayer& player) { TapInShop(player, "TrerasureBox/ShowPanel/BuyBtn"); }},
    {"shop_gear", Equipment,
     [](GamePlayer& player) {
         EXPECT_TRUE(player.Tap("Shop"));
         ShoppingMenuSave::Get().DailyCurrentGoodsIdWeaponCard04 = 121;  // the deals are new each day
         TapInShop(player, "DailyMust-Buys/WeaponCard04/BuyText");
     }},
    {"workshop", Equipment,
     [](GamePlayer& player) {
         // MakeBtn comes twice, before and after the material is picked; the second tap is the one
         // that has to raise the question. The half second after each tap lets the next button
         // appear.
         for (const char* button : {"Equip", "Make", "MakeBtn",
                                    "UIWorkshop/Upper/PackCentral/itemList/Viewport/Content/Material", "MakeBtn"}) {
             EXPECT_TRUE(player.Tap(button)) << button;
             player.Wait(0.5f);
         }
     }},
};

// Starts a new game for each entry of the table, so no entry sees what another one bought or
// opened.
class FullBackpack : public testing::TestWithParam<Question> {
protected:
    void SetUp() override {
        std::filesystem::remove_all(TestData("full-backpack"));
        // The player is optional because building it starts the game, which must wait until the
        // old data is gone.
        player.emplace(TestData("full-backpack"), 1080, 1920);
        ASSERT_TRUE(player->WaitForLobby());
        ExperienceController::SetLevelDev(10);  // everything is open
        CurrencyController::Add(CurrencyType::Diamonds, 1000);
        CurrencyController::Add(CurrencyType::Coins, 1000);
        Model().AddItem(10010001, 14, 0);  // cloth for a coat
        for (int parcel : {70010101, 70010201, 70010301}) ChestSlotController::AddChest(parcel, {}, {});
        // Index 1 is the second parcel, the one "parcel_ready" taps as TreasureBox02. The first
        // and third stay closed for the entries that open them by an advertisement or with
        // diamonds.
        ChestSlotController::CompleteOpeningWithoutCost(1);
        MainTaskService::Report(MainTaskEventType::LevelCompleted, 1011, 0);
    }
    template <class Page>
    bool Reaches() {
        // Gives the page 3 s to show up, then half a second more to settle, whether it came or
        // not.
        bool isThere = player->WaitUntil([] { return UIController::IsDisplayed<Page>(); }, 3);
        player->Wait(0.5f);
        return isThere;
    }
    // By the buttons that lead back, as far as they can be seen. There the parcel of a victory still looks for a place.
    bool GoesHome() {
        for (int step = 0; step < 5 && !UIController::GetPage<UIMainMenu>()->IsFree(); ++step) {
            // A tap returns false when its button is not shown, so the chain presses the first one
            // that is there and stops. Five rounds are enough or the answer is false.
            player->Tap("recycleBackButton") || player->Tap("Return") || player->Tap("Change") ||
                player->Tap("MainBtn");
            player->Wait(0.5f);
        }
        return UIController::GetPage<UIMainMenu>()->IsFree();
    }

    std::optional<GamePlayer> player;
};

}

INSTANTIATE_TEST_SUITE_P(Questions, FullBackpack, testing::ValuesIn(Questions), testing::PrintToStringParamName());

// More room, or less in it: both answers lead where they say, and from there home.
TEST_P(FullBackpack, LeadsOutAndHomeAgain) {
    for (const char* answer : {"OK", "Cancel"}) {
        SCOPED_TRACE(answer);
        player->Wait(1);
        // Filled anew in each round, since the round before may have changed what lies in the
        // backpack.
        Kit::FillBackpack(GetParam().tab);
        GetParam().ask(*player);
        ASSERT_TRUE(Reaches<UIBtnsConfirmTips>());
        ASSERT_TRUE(player->Tap(std::string("UIBtnsConfirmTips/") + answer + "/abandonbg"));
        // Made a string so that the letters are compared and not the addresses.
        if (answer == std::string("OK")) {
            EXPECT_TRUE(Reaches<UIInventoryMain>());
            EXPECT_TRUE(UIController::GetPage<UIInventoryMain>()->IsCurrentTab(GetParam().tab));
            EXPECT_TRUE(UIController::GetPage<UIInventoryMain>()->Object().FindDeep("addTips")->IsActive());
            EXPECT_FALSE(Scenes::Find("Dialog Box")) << "a guide points at what lies behind";
        } else if (GetParam().tab == Weapons) EXPECT_TRUE(Reaches<UIRecycle>());
        else EXPECT_TRUE(Reaches<UIWorkshopMain>());
        player->Picture(std::string("full-backpack-") + GetParam().name + "-" + answer);
        EXPECT_TRUE(GoesHome());
    }
    // One more place for weapons, or the start would ask its question again. That the level then
    // begins shows that neither answer left the game stuck.
    Model().ExpandCapacity(Weapons, 1);
    EXPECT_TRUE(player->StartLevel());
}

}
