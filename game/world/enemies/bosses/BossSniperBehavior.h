#pragma once

#include "game/world/enemies/kinds/SniperEnemyBehavior.h"

namespace Tolvane {

// Madam Longlook. Her line of light bounces off walls, and her shot follows it all the way.
class BossSniperBehavior : public SniperEnemyBehavior {
public:
    // Whether the player sees her there: whole, and below her bar, on every phone.
    bool IsSeenAt(Vector3 place, float margin = 0) const;
    // And not from so near that her barrel hides the line.
    bool IsGoodPlace(Vector3 place) const;
    bool IsCrowded() const;  // by the hero

protected:
    void Fire() override;
    BOOST_DESCRIBE_CLASS(BossSniperBehavior, (SniperEnemyBehavior), (), (), ())
};

}
