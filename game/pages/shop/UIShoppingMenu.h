#pragma once

#include "game/pages/lobby/MainMenuTabPage.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"

namespace Tolvane {

using namespace Engine;

// The page behind the lobby's Shop tab: one long list, open at its top.
class UIShoppingMenu : public MainMenuTabPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 90; }
    MainMenuTab Tab() const override { return MainMenuTab::Shop; }

    void ResetScrollToTop();

private:
    Ref<ScrollView> list;
    Ref<ShoppingMenuFeatureController> content;
    BOOST_DESCRIBE_CLASS(UIShoppingMenu, (MainMenuTabPage), (), (), (list, content))
};

}
