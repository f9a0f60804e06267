#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/LineLayout.h"
#include "game/interface/framework/SlidingPage.h"

namespace Tolvane {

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
    void OnCloseButtonClicked();
    static void Buy(int order);
    void FitContent();
    Engine::Routine PopInOffers();
    void ScaleOffers(float seconds);

    Engine::Ref<Engine::ColumnLayout> layout;
    Engine::Ref<Engine::Button> closeButton;
    std::vector<Engine::Ref<Engine::RectTransform>> offersTransforms;
    BOOST_DESCRIBE_CLASS(UIStore, (SlidingPage), (), (), (layout, closeButton))
};

}
