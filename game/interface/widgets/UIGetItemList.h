#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIPage.h"
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

struct ItemTableRow;

// Shows what the player has just got, card by card, until he taps beside the cards:
//
//     UIController::ShowPage<UIGetItemList>();
//     UIController::GetPage<UIGetItemList>()->Show({{itemId, amount}});
//
// The cards grow in scaled time, so don't show it in a pause.
class UIGetItemList : public UIPage {
public:
    using Entries = std::vector<std::pair<int, int>>;  // item id and amount

    // Without anything to show the list is only emptied.
    void Show(const Entries& entries);
    void Show(const std::vector<ItemData*>& items);
    void Close();
    // Called once, by the next close. Every Show forgets it.
    void SetPendingCloseCallback(std::function<void()> callback) { pendingCloseCallback = std::move(callback); }
    void ClearListOnly();

    static bool IsShown() { return isShown; }
    static inline Event<bool> VisibilityChanged;

    bool IsPointerOnListItemRow(const SceneObject& hit) const;

    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 280; }
    void OnDestroyed() override { SetShown(false); }

private:
    static bool UseEquipTemplate(const ItemTableRow* row);
    static void SetShown(bool shown);
    void AddCard(ItemData& item);
    Routine RevealOneByOne();
    Routine PopIn(SceneObject& card);
    void ShrinkIntoPlace(Label& name);

    static inline bool isShown = false;
    Ref<SceneObject> listContent, equipTemplate, itemTemplate;
    Ref<Button> maskCloseButton;
    Ref<Label> contentNameText;
    std::function<void()> pendingCloseCallback;
    BOOST_DESCRIBE_CLASS(UIGetItemList, (UIPage), (), (),
                         (listContent, equipTemplate, itemTemplate, maskCloseButton, contentNameText))
};

}
