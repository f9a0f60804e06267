#pragma once

#include <optional>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/pages/equipment/InventoryArea.h"

namespace Tolvane {

using namespace Engine;

enum class ClickTipsWeaponBarMode {
    None,
    PutOnFromInventory,
    RemoveFromHudBar,
    PutOnEquipmentFromInventory,
    RemoveEquipmentFromRoleShow
};

// The panel beside a pressed card: what the piece can do, and a button to put it on or take it off. The list rises with
// a card that lies too low, and comes back when the panel closes.
class InventoryTips : public InventoryArea {
public:
    void Init(UIInventoryMain& owner);
    void OnEquipItemClicked(SceneObject& pressedCard, ItemData& item);  // in the backpack
    // The slot is that of the weapon bar or of the gear, when something is to be taken off.
    void ShowClickTips(SceneObject& pressedCard, ItemData& item, ClickTipsWeaponBarMode newMode, int slot = -1);
    // Unless forced it stays while something is being put on.
    void HideClickTips(bool force);
    void CloseTips();  // the list stays where it is
    void CloseTipsOnOutsideInput();

    ItemData* CurrentItem() const { return currentItem.Get(); }
    ClickTipsWeaponBarMode Mode() const { return mode; }
    EquipItemView& Card() const { return *card; }
    Button* PutOnButton() const { return putOnButton.Get(); }

    void BringListBack();
    void ResetScrollForTips();  // at its start, and moving as ever

private:
    void ShowItemOnTips(ItemData& item);
    void ShowWhatPuttingOnDoes(const ItemData& item);
    bool CanChangeWhatTipsShow() const;
    void PlaceTipsAt(const SceneObject& pressedCard);
    bool IsOnTipsOrCard(Vector2 screenPoint) const;
    void OnRemoveClicked();

    Routine RaiseListAndTips(float way);
    Routine ReturnList();
    void HoldList();
    void ReleaseList();
    float ListY() const { return List().Content()->AnchoredPosition().y; }
    void SetListY(float y);

    Ref<RectTransform> panel;
    Ref<EquipItemView> card;
    Ref<Label> nameText, qualityText;
    Ref<ImageSwitcher> qualityMark;
    Ref<SceneObject> lines;  // what it can do
    Ref<SceneObject> powerChange, swapNote;
    Ref<Label> powerChangeText;
    Ref<Button> putOnButton, removeButton;
    Vector2 positionOffset;  // from the middle of the pressed card
    float bottomMargin = 0;  // between the panel and the page's lower edge

    ClickTipsWeaponBarMode mode = ClickTipsWeaponBarMode::None;
    Ref<ItemData> currentItem;
    int targetSlot = -1;
    std::int64_t staysUntilFrame = 0;
    RoutineHandle rising, returning;
    float listYWhenPlaced = 0;         // scrolling from there closes the tips
    std::optional<float> listYBefore;  // where the player left the list that was lifted for the tips
    ScrollView::Movement usualMovement{};
    BOOST_DESCRIBE_CLASS(InventoryTips, (), (), (),
                         (panel, card, nameText, qualityText, qualityMark, lines, powerChange, swapNote,
                          powerChangeText, putOnButton, removeButton, positionOffset, bottomMargin))
};

}
