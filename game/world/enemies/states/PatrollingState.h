#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

// Walks from point to point and rests at each. With a single one he goes there and stays.
class PatrollingState : public StateBehavior<BaseEnemyBehavior> {
public:
    using StateBehavior::StateBehavior;
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override;

private:
    void Arrive();

    std::size_t pointId = 0;
    bool isResting = false;
    float restEnd = 0;
};

}
