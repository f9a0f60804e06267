#pragma once

#include "engine/ui/Button.h"
#include "game/interface/cards/PriceTag.h"
#include "game/interface/framework/IPopupWindow.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// Offers to do without advertisements for good. Its button stands in the lobby until the player has that, or the pass.
class UINoAdsPopUp : public MainMenuArea, public IPopupWindow {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState&, bool) override { ApplyNoAdsEntryVisibility(); }
    bool CoversMenu() const override { return popUp->Object().IsActive(); }

    // The player has bought it, whatever page is open by now.
    static void ApplyNoAdsGrant();

private:
    void ApplyNoAdsEntryVisibility();
    void Show();
    void ClosePopupUI();
    void OnRemoveAdsClicked();

    Ref<Button> entry;
    Ref<PopUpPanel> popUp;
    Ref<Button> bigCloseButton, smallCloseButton, removeAdsButton;
    Ref<PriceTag> price;
    BOOST_DESCRIBE_CLASS(UINoAdsPopUp, (MainMenuArea), (), (),
                         (entry, popUp, bigCloseButton, smallCloseButton, removeAdsButton, price))
};

}
