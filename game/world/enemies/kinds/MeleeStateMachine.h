#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

enum class MeleeState { Patrolling, Attacking };

// Once he has noticed the hero he never lets go.
class MeleeStateMachine : public AbstractStateMachine<MeleeState> {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(MeleeStateMachine, (AbstractStateMachine<MeleeState>), (), (), ())
};

}
