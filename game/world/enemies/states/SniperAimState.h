#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/kinds/SniperEnemyBehavior.h"

namespace Tolvane {

// Follows the hero with a line of light. It turns red, then it stands still, and flashes before the shot.
class SniperAimState : public StateBehavior<SniperEnemyBehavior> {
public:
    using StateBehavior::StateBehavior;
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override;

private:
    float startAimingTime = 0;
};

}
