/*
 * Puts menus and level pages into their fullest or rarest states and takes a picture of each, with
 * checks of what must fit, show or vanish. The first fixture brings a new player to the lobby, and
 * the second goes on from there into a running level. Tests mostly set the state directly through
 * the game's static services, swap pages through UIController and wait until the movement has
 * settled before the picture. Page references are fetched from the live game, so the player must
 * outlive their use.
 */
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "game/flow/GameFlowService.h"
#include "game/guides/LoopTipsNewbieLevelVisibility.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/hud/OffscreenTips.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestReplacementPanel.h"
#include "game/pages/results/LostPanel.h"
#include "game/pages/results/RewardCard.h"
#include "game/pages/results/RewardRow.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/signs/GameDropHintService.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

// To be laid beside their design: build/pictures/play/page-*.png.
class MenuPictures : public testing::TestWithParam<PlayScreen> {
protected:
    // The set-up is done in constructors, so the lobby is there before the derived constructor
    // starts a level. ASSERT macros do not compile in a constructor, which is why only EXPECT is
    // used there.
    MenuPictures() {
        std::filesystem::remove_all(TestData("pages"));
        player.emplace(TestData("pages"), 1080, GetParam().height);
        GetParam().Apply();
        player->WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 10);
    }
    void Picture(const std::string& name) { player->Picture("page-" + name + "-" + GetParam().name); }

    // Optional, so that the constructor can empty the folder before the player opens it.
    std::optional<GamePlayer> player;
};

class PagePictures : public MenuPictures {
protected:
    PagePictures() {
        LevelSave::Get().LevelIndex = 1;  // the first one is a lesson
        EXPECT_TRUE(player->StartLevel());
        player->Wait(1);
    }
};

INSTANTIATE_TEST_SUITE_P(Screens, MenuPictures, PlayScreens(), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Screens, PagePictures, PlayScreens(), testing::PrintToStringParamName());

// With the longest that they have to hold.
TEST_P(MenuPictures, OfTheRich) {
    CurrencyController::Add(CurrencyType::Coins, 123'456'789);
    CurrencyController::Add(CurrencyType::Diamonds, 98'765'432);
    ExperienceController::SetLevelDev(10);
    player->Wait(0.5f);
    Picture("lobby");
    // The second text comes a tenth of a second after the first, while that one is still up; both
    // have to be seen together.
    for (const char* text : {"text_save_unreadable", "ui_NotEnoughCoins"}) {
        FloatTips::Show(LanguageTable::Get(text));
        player->Wait(0.1f);
        Picture(std::string("toast-") + text);
    }
    player->Wait(0.2f);
    Picture("toast-both");
    std::vector<const RectTransform*> toasts;
    // Toasts have no names of their own, so they are known by a "Root" directly below "FloatTips".
    for (const RectTransform* rect : Scenes::FindAll<RectTransform>())
        if (rect->Object().Name() == "Root" && rect->Object().Parent()->Name() == "FloatTips") toasts.push_back(rect);
    ASSERT_EQ(toasts.size(), 2u);
    // Two boxes are clear of each other when their centres are further apart than half the sum of
    // their heights: for 100 and 140 that is more than 120.
    EXPECT_GT(std::abs(toasts[0]->WorldCenter().y - toasts[1]->WorldCenter().y),
              (toasts[0]->Height() + toasts[1]->Height()) / 2)
        << "one covers the other";
    // Large stacks, to give the count on a card its widest number.
    for (int item : {10010001, 10010003, 30000101, 30000201, 40000101})
        InventoryFlowRuntime::Model().AddItem(item, 123'456, 0);
    InventoryFlowRuntime::Model().AddItem(50010501, 1, 5);
    EXPECT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    EXPECT_TRUE(player->Tap("Items"));
    player->Wait(1);
    Picture("backpack");
    EXPECT_TRUE(player->Tap("Equipment"));
    player->Wait(1);
    // Pressed by its place in the row and not by a name.
    player->Press(
        *RectTransform::Of(UIController::GetPage<UIInventoryMain>()->Object().FindDeep("EquipRoot")->Child(1)));
    player->Wait(0.5f);
    Picture("backpack-gear");
    EXPECT_TRUE(player->Tap("Shop"));
    player->Wait(1);
    Picture("shop");
    constexpr int TakePartsApart = 302;
    UIWorkshop::OpenForRecipe(WorkshopMakeType::Decompose, TakePartsApart);
    player->Wait(0.5f);
    Picture("workshop");
    // Hidden first, so that it does not lie over the recycle page in the next picture.
    UIController::HidePage<UIWorkshop>();
    BackpackNavigation::ShowRecyclePage();
    player->Wait(0.5f);
    Picture("recycle");
}

TEST_P(PagePictures, Run) {
    auto& page = *UIController::GetPage<UIGame>();
    // Only the texts are set; the balance itself stays as it was.
    page.UpdateCoinsText(1284);
    page.UpdateDiamondsText(35);
    page.ShowNoAmmoFloatingText();
    CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    // Four fifths of full health, enough to show the hit and the low bar without ending the run.
    hero.TakeDamage(hero.MaxHealth() * 0.8f);
    player->Wait(0.2f);
    Picture("hit");
    GameDropHintService::ShowObtainedItem(CurrencyController::CoinItemId, 12);
    GameDropHintService::ShowObtainedItem(30000101, 3);
    player->Wait(0.6f);
    Picture("game");
    // The callback writes to this local, so the fade has to end before the test does; the wait
    // below sees to that, with 0.5 seconds for a fade of 0.2.
    bool isCovered = false;
    page.FadeAnimation({.time = 0.2f, .callback = [&] { isCovered = true; }});
    EXPECT_TRUE(player->WaitUntil([&] { return isCovered; }, 0.5f));
    // Fades back and switches the curtain off, so that nothing lies over the pause button that is
    // tapped next.
    page.FadeAnimation({.time = 0.2f, .startAlpha = 1, .targetAlpha = 0, .disableOnComplete = true});
    player->Wait(0.3f);
    EXPECT_TRUE(player->Tap("PauseBtn"));
    player->Wait(0.5f);
    Picture("pause");
    EXPECT_TRUE(player->Tap("SetBtn"));
    player->Wait(0.5f);
    Picture("pause-settings");
}

TEST_P(PagePictures, Revive) {
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIGameOver>();
    player->Wait(2);
    Picture("revive-free");
    LevelSave::Get().FirstFreeReviveConsumed = true;
    // Hidden and shown again, so that the page takes up the changed flag.
    UIController::HidePage<UIGameOver>();
    UIController::ShowPage<UIGameOver>();
    player->Wait(3);
    Picture("revive");
    CurrencyController::Add(CurrencyType::Diamonds, 1000);
    // Each round buys one revival, sees the game page return, and dies again by swapping the
    // pages. After two rounds no revival is left, which the next picture shows.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(player->Tap("ReviveBtn"));
        EXPECT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIGame>(); }, 2));
        UIController::HidePage<UIGame>();
        UIController::ShowPage<UIGameOver>();
        player->Wait(2.5f);
    }
    Picture("revive-none-left");
    EXPECT_FALSE(player->Tap("ClossBtn"));
    // The path names the page as well, as a bare "Continue" could be found elsewhere.
    EXPECT_TRUE(player->Tap("UIGameOver/Continue"));
    EXPECT_TRUE(UIController::IsDisplayed<UIFailPanel>());
}

TEST_P(PagePictures, Failure) {
    LevelRewardSessionService::RegisterCollectedCoins(340);
    LevelRewardSessionService::RegisterCollectedDiamonds(6);
    LevelRewardSessionService::RegisterCollectedItem(20050201, 1);  // a gun that lay in a room
    // The same weapon three times, each as a fragment.
    for (int i = 0; i < 3; ++i)
        LevelRewardSessionService::RegisterCollectedWeapon(WeaponsController::Weapons()[9].Get(), true);
    for (int material : {10010001, 10010003, 30000101}) LevelRewardSessionService::RegisterCollectedItem(material, 3);
    LevelRewardSessionService::RegisterParcel(70010301);
    // What the run collected must be registered before this, since the fail page is filled when it
    // is shown.
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIFailPanel>();
    player->Wait(4);
    Picture("fail");
    std::vector<RewardRow*> rows = UIController::GetPage<UIFailPanel>()->GetComponentsInChildren<RewardRow>();
    EXPECT_EQ(rows.size(), 2u);
    EXPECT_TRUE(std::ranges::none_of(rows, &RewardRow::IsEmpty)) << "resources and weapons";
    // Coins, diamonds and three materials already make five entries, so index 4 exists. Its centre
    // has to lie left of 1000 on a page 1080 wide, so that the card is cut by the edge and invites
    // scrolling.
    auto& fifth = *RectTransform::Of(*rows[0]->Object().Children()[4]);
    EXPECT_LT(fifth.WorldCenter().x, 1000) << "nearly half of it shows that there is more";
}

TEST_P(PagePictures, Victory) {
    const auto& weapons = WeaponsController::Weapons();
    // The cards and their fragment flags are parallel lists: the first weapon is whole, the other
    // two entries are fragments. Change both lists together.
    CompletedRun run{.currentWorld = 2,
                     .currentLevel = 4,
                     .collectedMoney = 860,
                     .collectedDiamonds = 15,
                     .collectedExperience = 120,
                     .collectedCards = {weapons[3], weapons[9], weapons[9]},
                     .collectedCardsIsFragment = {false, true, true},
                     .droppedChestItemId = 70020201,
                     .completeTapStageTitleOverride = "",
                     .collectedItems = {{40000101, 8}}};
    UIController::HidePage<UIGame>();
    auto& page = *UIController::GetPage<UIComplete>();
    // Takes the run by reference, so each change made between two calls shows in the next picture.
    // The data is set before the page opens, and the page is hidden at the end so that the next
    // call shows it afresh.
    auto show = [&](const char* name, std::size_t rows) {
        page.SetData(run);
        UIController::ShowPage<UIComplete>();
        player->Wait(5);
        Picture(name);
        EXPECT_EQ(page.GetComponentsInChildren<RewardRow>().size(), rows) << name;
        for (const RewardCard* card : page.GetComponentsInChildren<RewardCard>()) {
            // The centre plus half the width is the card's right edge, which must stay left of
            // 1020.
            auto* rect = RectTransform::Of(card->Object());
            EXPECT_LT(rect->WorldCenter().x + rect->Width() / 2, 1020) << name << ": beyond the panel";
        }
        UIController::HidePage<UIComplete>();
    };
    show("victory", 2);
    // Without cards the row of weapons must go altogether, not stay behind empty.
    run.collectedCards.clear();
    run.collectedCardsIsFragment.clear();
    show("victory-one-row", 1);
    // Five kinds of items now, with the one from the start. They wrap to a second line but still
    // belong to one row object.
    for (int kind : {10010001, 10010003, 30000101, 30000201}) run.collectedItems[kind] = 3;
    show("victory-two-lines", 1);
    const int foundGun = 20050201;
    // A whole gun comes among the items, not the cards, and must bring the row of weapons back
    // although the list of cards is empty.
    run.collectedItems[foundGun] = 1;
    show("victory-found-gun", 2);
}

TEST_P(PagePictures, FirstLevel) {
    // The fixture has already started another level, which has to go before the index is changed
    // and the first one begins.
    LevelController::UnloadLevel();
    LevelSave::Get().LevelIndex = 0;
    GameFlowService::StartGameFromMainMenu();
    player->Wait(1);
    Picture("first-level");
    auto* hint = Scenes::FindFirst<LoopTipsNewbieLevelVisibility>();
    EXPECT_TRUE(hint && hint->GetComponent<CanvasGroup>()->Alpha() > 0.9f) << "how to walk";
}

TEST_P(PagePictures, Signs) {
    CharacterBehaviour::GetBehaviour()->SetPosition({0, 0, 24});
    player->Wait(1.5f);
    auto signs = Scenes::FindFirst<OffscreenTips>()->GetComponentsInChildren<CanvasGroup>();
    // Which sign it is does not matter; from this spot at least one must be almost fully visible.
    EXPECT_TRUE(std::ranges::any_of(signs, [](const CanvasGroup* sign) { return sign->Alpha() > 0.9f; }));
    Picture("signs");
}

TEST_P(PagePictures, Boss) {
    LevelController::UnloadLevel();
    LevelSave::Get().LevelIndex = 5;
    GameFlowService::StartGameFromMainMenu();
    CharacterBehaviour::GetBehaviour()->SetPosition({0, 0, 9.6f});  // there he drops in
    // Two pictures, one and two seconds after the start.
    for (const char* moment : {"slam", "moved"}) {
        player->Wait(1);
        Picture(std::string("boss-") + moment);
    }
    player->Wait(2.5f);
    // Counted to prove that the level has exactly one; with none, the checks of the bar would mean
    // nothing.
    int bosses = 0;
    for (const Ref<BaseEnemyBehavior>& enemy : ActiveRoom::Enemies()) {
        if (enemy->Tier() != EnemyTier::Boss) continue;
        enemy->TakeDamage(enemy->MaxHealth() * 0.3f, {}, {0, 0, 1});
        ++bosses;
    }
    player->Wait(0.2f);
    Picture("boss");
    EXPECT_EQ(bosses, 1);
    const SceneObject& bar = *UIController::GetPage<UIGame>()->Object().FindChild("Top/BossHaemal");
    EXPECT_EQ(bar.GetComponent<CanvasGroup>()->Alpha(), 1);
    // Fifteen hits of 2 percent in 1.5 seconds take 30 percent more. The trailing fill must still
    // stand over 25 points ahead of the front one, so it may not catch up between the hits.
    for (int hit = 0; hit < 15; ++hit) {
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies())
            if (enemy->Tier() == EnemyTier::Boss) enemy->TakeDamage(enemy->MaxHealth() * 0.02f, {}, {0, 0, 1});
        player->Wait(0.1f);
    }
    auto part = [&](const char* name) { return bar.FindChild(name)->GetComponent<Image>()->FillAmount(); };
    EXPECT_GT(part("Bar/HaemalFill02") - part("Bar/Fill"), 0.25f) << "what steady fire takes can't be seen";
    // First he is left with a sliver, for 2000 health a tenth of a point, and then with nothing.
    // The bar must vanish even though the last step changes nothing visible in it.
    for (float left : {0.00005f, 0.0f}) {  // his last breath is too little to be seen
        for (const Ref<BaseEnemyBehavior>& enemy : ActiveRoom::Enemies())
            if (enemy->Tier() == EnemyTier::Boss)
                enemy->TakeDamage(enemy->CurrentHealth() - left * enemy->MaxHealth(), {}, {0, 0, 1});
        player->Wait(2);
    }
    Picture("boss-gone");
    EXPECT_EQ(bar.GetComponent<CanvasGroup>()->Alpha(), 0) << "an empty bar stands over the way out";
}

TEST_P(PagePictures, LeftBehindAndReplaced) {
    // Every slot is taken, with ids 70020101, 70020201 and so on, and one is being opened. The
    // parcel dropped next finds no room, which is the case the replacement panel is for.
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::AddChest(70020101 + 100 * i, {}, {});
    ChestSlotController::StartOpening(1);
    LevelController::TryDropLootChest(*LevelController::CurrentLevelData());
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIComplete>();
    player->Wait(3);
    Picture("victory-poor");
    auto& victory = *UIController::GetPage<UIComplete>();
    // The panel may still be inactive, so the search has to include such objects; its routine is
    // started on the victory page, which is shown.
    auto& leftBehind = *victory.GetComponentInChildren<LostPanel>(Include::Inactive);
    victory.StartRoutine(leftBehind.Offer({.coins = 120, .diamonds = 2, .items = {{{.itemId = 10010001}, 4}}}));
    player->Wait(1);
    Picture("left-behind");
    // Closed without its animation, so that it is out of the way of the next panel.
    leftBehind.CloseAtOnce();
    UIController::GetPage<UIComplete>()->GetComponentInChildren<ChestReplacementPanel>(Include::Inactive)->Open();
    player->Wait(0.5f);
    Picture("replace");
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    Picture("replace-chosen");
}

}
