#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// Runs after the hero. While he attacks or rests he walks.
class FollowingState : public StateBehavior<BaseEnemyBehavior> {
public:
    // Takes a new way when the hero is that far from where the last one led.
    explicit FollowingState(BaseEnemyBehavior& enemy, float patience = 0.5f)
        : StateBehavior(enemy), patience(patience) {}
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override;

private:
    void TakeWay();

    float patience;
    Vector3 destination;
    bool wasInSight = false;
};

}
