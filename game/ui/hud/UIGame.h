#pragma once

#include "game/ui/framework/UIController.h"

namespace Tolvane {

// The page over a running level, as far as the hero speaks to it.
class UIGame : public UIPage {
public:
    void PlayHitByLightningEffect() {}
    void RefreshWeaponBarBulletCount(bool /*animate*/) {}
    BOOST_DESCRIBE_CLASS(UIGame, (UIPage), (), (), ())
};

}
