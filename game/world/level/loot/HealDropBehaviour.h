#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

// A heart. It waits for somebody who needs it.
class HealDropBehaviour : public BaseDropBehavior {
public:
    bool IsPickable(const CharacterBehaviour* character) const override;

protected:
    void ApplyReward(bool autoReward) override;
    BOOST_DESCRIBE_CLASS(HealDropBehaviour, (BaseDropBehavior), (), (), ())
};

}
