#pragma once

#include "game/framework/GameOverFlowController.h"
#include "game/ui/framework/UIController.h"

namespace Tolvane {

// Offers a way back into the level after the hero has died: for diamonds, for free once, or for an advertisement. Gives
// up by itself after ten seconds.
class UIGameOver : public UIPage {
public:
    // A level begins: nobody has been revived in it yet.
    static void ResetReviveCount() { reviveCountThisLevel = 0; }

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

private:
    static constexpr int MaxRevivesPerLevel = 2;
    static inline int reviveCountThisLevel = 0;

    GameOverFlowController flowController{MaxRevivesPerLevel};
    BOOST_DESCRIBE_CLASS(UIGameOver, (UIPage), (), (), ())
};

}
