#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/layout/LineLayout.h"
#include "game/interface/framework/SlidingPage.h"

namespace Tolvane {

using namespace Engine;

// A small store for menus with buttons at their side: its cards sell the shop's diamonds, one offer each, and pop in
// one after the other.
class UIStore : public SlidingPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

    // Back to the menu.
    void Hide();

private:
    static void Buy(int order);
    void FitContent();
    Routine PopInOffers();
    void ScaleOffers(float seconds);

    Ref<ColumnLayout> layout;
    Ref<Button> closeButton;
    std::vector<Ref<RectTransform>> offersTransforms;
    BOOST_DESCRIBE_CLASS(UIStore, (SlidingPage), (), (), (layout, closeButton))
};

}
