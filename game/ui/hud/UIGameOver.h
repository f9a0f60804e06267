#pragma once

#include "game/ui/framework/UIController.h"

namespace Tolvane {

// The page that offers a revive, as far as the level speaks to it.
class UIGameOver : public UIPage {
public:
    void Init() override {}
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override {}
    static void ResetReviveCount() {}
    BOOST_DESCRIBE_CLASS(UIGameOver, (UIPage), (), (), ())
};

}
