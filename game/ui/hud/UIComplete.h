#pragma once

#include "game/ui/framework/UIController.h"

namespace Tolvane {

// The page after a victory, as far as the level speaks to it.
class UIComplete : public UIPage {
public:
    void Init() override {}
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override {}
    void UpdateExperienceLabel(int /*experience*/) {}
    BOOST_DESCRIBE_CLASS(UIComplete, (UIPage), (), (), ())
};

}
