#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

// A card of a weapon. Enough of them make the weapon better.
class WeaponCardDropBehavior : public BaseDropBehavior {
protected:
    void ApplyReward(bool autoReward) override;
    BOOST_DESCRIBE_CLASS(WeaponCardDropBehavior, (BaseDropBehavior), (), (), ())
};

}
