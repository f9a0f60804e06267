#pragma once

#include "game/framework/FailPanelFlowController.h"
#include "game/ui/framework/UIController.h"

namespace Tolvane {

// Closes a failed run: what it has collected, what was left lying, and three ways to become stronger.
class UIFailPanel : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 200; }

private:
    FailPanelFlowController flowController;
    BOOST_DESCRIBE_CLASS(UIFailPanel, (UIPage), (), (), ())
};

}
