/*
 * Lays fifteen cards on a canvas of its own, five to a row, fills them with real item data and
 * takes one picture. A shared counter places each card and also picks the marked ones. At the end
 * each card must have found a sprite for its icon.
 */
#include "engine/scene/Resources.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// The cards of everything the player can own, to be laid beside their design: build/pictures/play/cards.png.
TEST(ParcelPictures, Cards) {
    std::filesystem::remove_all(TestData("cards"));
    GamePlayer player(TestData("cards"), 1080, 1920);
    player.Wait(1);
    SceneObject& page = SceneObject::Create("Cards", &UIController::MainCanvas()->Object());
    RectTransform::Ensure(page).SetSize({1080, 1920});
    // A high order of its own puts the page above the lobby.
    page.AddComponent<Canvas>().SetOwnOrder(true);
    page.GetComponent<Canvas>()->SetOrder(900);
    page.AddComponent<Image>().SetColor({0.05f, 0.5f, 0.55f, 1});
    int shown = 0;
    auto place = [&](std::string_view name) -> SceneObject& {
        SceneObject& card = Clone(*Resources::LoadTemplate(name), &page);
        // Card number 7 goes to column 2, row 1: x = 0, y = 490.
        RectTransform::Of(card)->SetAnchoredPosition(
            {static_cast<float>(shown % 5 - 2) * 208, 780 - static_cast<float>(shown / 5) * 290});
        ++shown;
        return card;
    };
    for (int itemId :
         {20010101, 20050201, 20020301, 20030401, 20060501, 50010101, 50020201, 50030301, 50040401, 50020501}) {
        ItemData& item = *InventoryFlowRuntime::Model().AddItem(itemId, 1, itemId % 7 + 1).front();
        auto* card = place("Widgets/Equip Card").GetComponent<EquipItemView>();
        card->Refresh(&item);
        // The counter has already moved on, so 3 means the third card.
        card->SetSelected(shown == 3);
        card->SetLocked(shown == 4);
    }
    for (int itemId : {10000001, 10000002, 10010003, 30000101, 40000301}) {
        ItemData item(itemId);
        // Ten cards exist by now, so the counts run 480, 528, up to 672.
        item.Count = 48 * shown;
        place("Widgets/Item Card").GetComponent<CommonItemView>()->Refresh(&item);
    }
    player.Wait(0.1f);
    player.Picture("cards");
    for (SceneObject* card : page.Children())
        EXPECT_TRUE(card->FindDeep("Icon")->GetComponent<Image>()->CurrentSprite()) << card->Name();
}

}
