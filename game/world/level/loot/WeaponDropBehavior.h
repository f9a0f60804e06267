#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

// A whole weapon. It goes into the backpack, and into the hero's hand when a quick slot is free.
class WeaponDropBehavior : public BaseDropBehavior {
protected:
    void ApplyReward(bool autoReward) override;
    BOOST_DESCRIBE_CLASS(WeaponDropBehavior, (BaseDropBehavior), (), (), ())
};

}
