#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/pages/equipment/InventoryArea.h"

namespace Tolvane {

using namespace Engine;

// Sells room in the backpack, for the tab that is open. It lies over the cards alone: the tabs stay in reach, and it
// follows them. Items take no room that could run out, so there it closes.
class BackpackExpansion : public InventoryArea {
public:
    void Init(UIInventoryMain& owner);
    void Show();
    void Refresh();  // nothing while it is closed
    void Hide() { addTips->SetActive(false); }
    bool IsOpen() const { return addTips->IsActive(); }  // over the cards and the buttons below them

private:
    void Add(int count);
    void OnConfirmClicked();

    Ref<SceneObject> addTips;
    Ref<Button> btnMinus, btnAddIcon, btnClose, btnAddConfirm;
    Ref<Label> addText, addTipsCountText, addDiamondCountText;

    int purchaseCount = 1;
    BOOST_DESCRIBE_CLASS(BackpackExpansion, (), (), (),
                         (addTips, btnMinus, btnAddIcon, btnClose, btnAddConfirm, addText, addTipsCountText,
                          addDiamondCountText))
};

}
