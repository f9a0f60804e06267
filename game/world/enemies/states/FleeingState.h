#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// Runs away from the hero, to wherever he is far from.
class FleeingState : public StateBehavior<BaseEnemyBehavior> {
public:
    using StateBehavior::StateBehavior;
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override;

private:
    Vector3 FindFarPoint() const;
    void TakeWay();

    Vector3 fleePoint;
};

}
