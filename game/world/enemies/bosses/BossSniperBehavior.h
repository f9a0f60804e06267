#pragma once

#include "game/world/enemies/kinds/SniperEnemyBehavior.h"

namespace Tolvane {

// Madam Longlook. Her line of light bounces off walls, and her shot follows it all the way.
class BossSniperBehavior : public SniperEnemyBehavior {
protected:
    void Fire() override;
    BOOST_DESCRIBE_CLASS(BossSniperBehavior, (SniperEnemyBehavior), (), (), ())
};

}
