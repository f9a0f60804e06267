#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

// Turns the hero into another character until the run is over.
class CharacterDropBehavior : public BaseDropBehavior {
protected:
    void ApplyReward(bool autoReward) override;
    BOOST_DESCRIBE_CLASS(CharacterDropBehavior, (BaseDropBehavior), (), (), ())
};

}
