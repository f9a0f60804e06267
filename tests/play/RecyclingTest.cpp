/*
 * Plays the recycling page by pressing its buttons and then counts what is left in the inventory
 * model. Before a test, the fixture clears the saved data, starts the game and lays out a known
 * stock of 30 weapons through the model, so later counts can be compared with fixed numbers. The
 * tests reach the page from the lobby, from the backpack or directly through BackpackNavigation,
 * and cover choosing, confirming, declining, leaving, locking and scrolling. They run once for
 * each screen shape, with waits between taps because pages and cards take time to appear.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollView.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/SaveController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

// With a backpack full of weapons: one on the bar, a locked one, 13 common, 7 fine, 8 rare.
class Recycling : public testing::TestWithParam<PlayScreen> {
protected:
    void SetUp() override {
        std::filesystem::remove_all(folder);
        Start();
        // Weapons() returns its own list of pointers, so removing instances from the model does
        // not disturb the loop. Both ids are read before the removal that they are for.
        for (ItemData* weapon : Weapons()) model().TryRemoveCommittedInstance(weapon->ItemId, weapon->InstanceId);
        WeaponQuickSlots::SetHudSlotWeaponIndex(0, 0);
        // The loop above took away the instance of the gun on the bar too, so it gets a new one
        // here. Its id may be read only after that.
        WeaponQuickSlots::EnsureWeaponHasInventoryInstance(WeaponQuickSlots::Weapons()[0].Get());
        carriedId = WeaponQuickSlots::Weapons()[0]->InstanceId();
        ItemData& locked = *model().AddItem(20010101, 1, 1).front();
        locked.SetLocked(true);
        lockedId = locked.InstanceId;
        model().AddItem(20010101, 13, 1);
        model().AddItem(20050201, 6, 1);
        model().AddItem(20050201, 1, 1).front()->Level = 4;
        model().AddItem(20010301, 8, 1);
        // 1 carried + 1 locked + 13 + 6 + 1 + 8 = 30; the counts in the tests rest on this sum.
        ASSERT_EQ(Weapons().size(), 30u);
    }
    // Leaves the folder alone, unlike SetUp. Calling it again in the middle of a test therefore
    // restarts the game with only what had been saved.
    void Start() {
        player.reset();
        player.emplace(folder, 1080, GetParam().height);
        GetParam().Apply();
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
    }
    void Picture(const std::string& name) { player->Picture("recycle-" + name + "-" + GetParam().name); }
    static InventoryFlowModel& model() { return InventoryFlowRuntime::Model(); }
    static std::vector<ItemData*> Weapons() { return model().GetItemDatas(InventoryTab::Weapons); }

    // One folder per screen, so the same test on another screen does not share its saved data.
    const std::filesystem::path folder = TestData("recycling") / GetParam().name;
    std::optional<GamePlayer> player;
    std::int64_t carriedId = 0, lockedId = 0;
};

INSTANTIATE_TEST_SUITE_P(Screens, Recycling, PlayScreens(), testing::PrintToStringParamName());

TEST_P(Recycling, TwentyGoAtOnceAfterASecondThought) {
    ASSERT_TRUE(player->Tap("StarBtn"));
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("Cancel")) << "the way out of a full backpack";
    ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIRecycle>(); }, 1));
    player->Wait(0.3f);
    Picture("entrance");
    player->Wait(2);
    Picture("all");

    // Nothing is chosen yet, so confirming must not take anything.
    ASSERT_TRUE(player->Tap("recycleConfirmButton"));
    EXPECT_EQ(Weapons().size(), 30u);
    ASSERT_TRUE(player->Tap("Tab05"));
    player->Wait(1.5f);
    Picture("smgs");
    // The second tap lifts the filter again. The tiers chosen next must mark pistols and SMGs
    // alike, or fewer than 20 would go.
    ASSERT_TRUE(player->Tap("Tab05"));
    ASSERT_TRUE(player->Tap("starTier1Button"));
    ASSERT_TRUE(player->Tap("starTier2Button"));
    player->Wait(1);
    Picture("chosen");

    ASSERT_TRUE(player->Tap("recycleConfirmButton"));
    player->Wait(0.5f);
    Picture("question");
    // This answer declines. The choice has to survive it, since the next confirmation follows
    // without choosing again.
    ASSERT_TRUE(player->Tap("BuyaoBtn"));
    player->Wait(0.5f);
    EXPECT_EQ(Weapons().size(), 30u);
    ASSERT_TRUE(player->Tap("recycleConfirmButton"));
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("RecycleBtn"));
    // Saved right after the tap, before the effect has played: the removal and the reward must
    // already be in the model by then.
    SaveController::Save(true, false);
    player->Wait(0.3f);
    Picture("effect");
    player->Wait(2);
    Picture("done");
    // 13 pistols; 7 SMGs, of which one was raised three times.
    constexpr int First = 10, Second = 11, Third = 12;
    // Each of the 20 weapons gives 10, and the SMG of level 4 also gives back its three raises:
    // 200 + 10 + 11 + 12 = 233.
    EXPECT_EQ(model().GetItemCount(30000101), 20 * First + First + Second + Third);

    // As if the game had been killed in that moment.
    Start();
    // 30 - 20 = 10: the carried gun, the locked one and the 8 rare ones.
    EXPECT_EQ(Weapons().size(), 10u);
    EXPECT_EQ(model().GetItemCount(30000101), 20 * First + First + Second + Third);
    EXPECT_TRUE(model().GetItemData(carriedId) && model().GetItemData(lockedId));
}

TEST_P(Recycling, WhatIsLockedOrCarriedStays) {
    ASSERT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    ASSERT_TRUE(player->Tap("Recycle"));
    ASSERT_TRUE(UIController::IsDisplayed<UIRecycle>());
    player->Wait(2);
    auto& page = *UIController::GetPage<UIRecycle>();
    // Clicks the button components themselves instead of pressing places on the screen. Inactive
    // children of the list are passed over.
    auto tapAll = [&] {
        for (const SceneObject* card : page.Object().FindDeep("Content")->Children())
            if (card->IsActive()) card->GetComponent<Button>()->Click();
    };
    tapAll();
    Picture("everything");
    ASSERT_TRUE(player->Tap("recycleConfirmButton"));
    player->Wait(0.5f);
    // Locked in the last moment, say by a sync.
    ItemData& changed = *page.GetFirstUnblockedWeaponItem();
    changed.SetLocked(true);
    model().NotifyItemsChangedAfterInPlaceEdit();
    ASSERT_TRUE(player->Tap("RecycleBtn"));
    player->Wait(0.5f);
    std::vector<ItemData*> left = Weapons();
    EXPECT_EQ(left.size(), 3u);
    for (const ItemData* weapon : left) EXPECT_TRUE(weapon->IsLocked() || weapon->InstanceId == carriedId);
    EXPECT_FALSE(page.GetFirstUnblockedWeaponItem());
    ASSERT_TRUE(player->Tap("recycleBackButton"));
    EXPECT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
    player->Wait(0.5f);
    Picture("back");
}

TEST_P(Recycling, WhoLeavesHasChosenNothing) {
    BackpackNavigation::ShowRecyclePage();
    // Marks the common ones, goes back, returns and confirms. Had the marks outlived the page, the
    // last tap would bring up the question.
    for (const char* button : {"starTier1Button", "recycleBackButton", "Recycle", "recycleConfirmButton"}) {
        player->Wait(1);
        ASSERT_TRUE(player->Tap(button));
    }
    EXPECT_EQ(Weapons().size(), 30u);
    EXPECT_FALSE(UIController::GetPage<UIRecycle>()->IsRecycleSecondConfirmShown());
}

TEST_P(Recycling, RareGunsThatWereNeverUpgradedAreAskedAfter) {
    BackpackNavigation::ShowRecyclePage();
    for (const char* button : {"starTier3Button", "recycleConfirmButton"}) {
        player->Wait(1);
        ASSERT_TRUE(player->Tap(button));
    }
    player->Wait(0.5f);
    EXPECT_EQ(Weapons().size(), 30u);
    ASSERT_TRUE(player->Tap("RecycleBtn"));
    // Checked without a wait, so the 8 rare ones must leave the model with the tap itself: 30 - 8
    // = 22. The count of 30 above shows that the confirm button alone only asks.
    EXPECT_EQ(Weapons().size(), 22u);
}

// The cards pop up one after the other, the last ones a second later, and so do those of what comes back.
TEST_P(Recycling, AQuickTapMarksOnlyTheCardUnderTheFinger) {
    ASSERT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    ASSERT_TRUE(player->Tap("Recycle"));
    auto& page = *UIController::GetPage<UIRecycle>();
    const SceneObject& card = page.Object().FindDeep("Content")->Child(2);  // behind the carried and the locked gun
    ItemData* touched = card.GetComponent<EquipItemView>()->BoundItem();
    int marked = 0;
    UIRecycle::RecycleListWeaponClicked.Add(&page, [&](ItemData& weapon) {
        ++marked;
        // Compares addresses, not item ids, because many cards in the list show the same kind of
        // gun.
        EXPECT_EQ(&weapon, touched);
    });
    // The first presses may come before the card has popped up and may mark nothing, but none may
    // mark a neighbour. More than half of the 20 have to reach the card.
    for (int tap = 0; tap < 20; ++tap) player->Press(*RectTransform::Of(card));
    EXPECT_GT(marked, 10) << "the card itself is soon there";
    Picture("quick-taps");
}

TEST_P(Recycling, FullListsGlideAndTheTapThatStopsThemTakesNothing) {
    // No guide points at a new one, wherever it lies: a tap on its words would open that card.
    for (ItemData* weapon : Weapons()) weapon->Attributes.Remove(AttrKeys::New);
    ASSERT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    // Flicks the list, checks that it glides on by more than 100 units within 0.1 s after the
    // finger has left, then presses the same place. From that press on the position must stay
    // exactly equal for half a second.
    auto flick = [&](UIPage& page) {
        auto& list = *page.GetComponentInChildren<ScrollView>();
        Vector3 middle = list.Viewport()->WorldCenter();
        Vector2 low{middle.x - 130, middle.y - 150};  // on the second card of a row
        player->Flick(low, {0, 200});
        float letGoAt = list.Content()->AnchoredPosition().y;
        player->Wait(0.1f);
        EXPECT_GT(list.Content()->AnchoredPosition().y, letGoAt + 100) << page.Object().Name();
        player->Press(low);
        float stoppedAt = list.Content()->AnchoredPosition().y;
        player->Wait(0.5f);
        EXPECT_EQ(list.Content()->AnchoredPosition().y, stoppedAt) << page.Object().Name();
    };
    flick(*UIController::GetPage<UIInventoryMain>());
    EXPECT_FALSE(Scenes::Find("clickTips"));
    ASSERT_TRUE(player->Tap("Recycle"));
    player->Wait(2);
    int marked = 0;
    auto& page = *UIController::GetPage<UIRecycle>();
    // Added only now, so it counts just the flick and the stopping press on this page; neither may
    // mark a weapon.
    UIRecycle::RecycleListWeaponClicked.Add(&page, [&](ItemData&) { ++marked; });
    flick(page);
    EXPECT_EQ(marked, 0);
}

}
