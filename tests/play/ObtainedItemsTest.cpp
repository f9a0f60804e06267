/*
 * Drives the page of obtained items through filling, refilling, closing and destruction, and
 * records each change of visibility it announces. The record at the end shows that listeners hear
 * one start and one end per showing.
 */
#include "engine/ui/EventSystem.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// The page in the real game. Its picture: build/pictures/play/obtained.png.
TEST(ObtainedItems, AreShownUntilATapBesideTheCards) {
    std::filesystem::remove_all(TestData("obtained"));
    std::vector<bool> changes;
    GamePlayer player(TestData("obtained"), 1080, 1920);
    ASSERT_TRUE(player.WaitForLobby());
    UIGetItemList::VisibilityChanged.Add([&](bool isShown) { changes.push_back(isShown); });
    UIController::ShowPage<UIGetItemList>();
    auto& page = *UIController::GetPage<UIGetItemList>();
    SceneObject& content = *page.Object().FindChild("content/itemList/Viewport/Content");

    // An item without a count and a count without an item both yield no card, so the page stays
    // hidden.
    page.Show({{10000001, 0}, {0, 5}});
    EXPECT_FALSE(UIGetItemList::IsShown());
    page.Show({{10000001, 1200}});
    player.Wait(0.1f);  // its card is still growing
    // Replaces the cards while the first is growing. Of five entries the one with count 0 drops
    // out, which leaves four, all at full size.
    page.Show({{20010101, 1}, {50010101, 1}, {10000001, 1200}, {10010003, 3}, {30000101, 0}});
    player.Wait(1);
    player.Picture("obtained");
    ASSERT_EQ(content.ChildCount(), 4);
    for (SceneObject* card : content.Children()) EXPECT_FLOAT_EQ(card->LocalScale().x, 1.5f);

    // Sends a click to whichever handler is found from the hit object, with the pointer at the
    // given distance from zero.
    auto click = [&](SceneObject& hit, float way) {
        PointerEvent event;
        event.hit = &hit;
        event.position = {way, 0};
        EventSystem::Send(*EventSystem::FindHandler(&hit, {PointerEventKind::Click}), PointerEventKind::Click, event);
    };
    click(content.Child(0), 0);
    // At 21 the click doesn't close the page, at 3 it does.
    click(content, 21);
    EXPECT_TRUE(UIGetItemList::IsShown());
    click(content, 3);
    EXPECT_FALSE(page.IsPageDisplayed());

    UIController::ShowPage<UIGetItemList>();
    page.Show({{10000001, 5}});
    page.Object().FindChild("content/mask")->GetComponent<Button>()->Click();
    // Neither the empty filling nor the refill adds an entry.
    EXPECT_EQ(changes, (std::vector{true, false, true, false}));

    UIController::ShowPage<UIGetItemList>();
    page.Show({{10000001, 5}});
    Destroy(&page.Object());
    player.Wait(0.1f);
    EXPECT_FALSE(UIGetItemList::IsShown()) << "whoever waits for its end goes on";
    // The listener refers to a local vector, so it has to go before the test ends.
    UIGetItemList::VisibilityChanged.Clear();
}

}
