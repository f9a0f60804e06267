#pragma once

#include "game/enemies/BaseEnemyBehavior.h"
#include "game/framework/AbstractStateMachine.h"

namespace Tolvane {

enum class MeleeState { Patrolling, Attacking };

// Once he has noticed the hero he never lets go.
class MeleeStateMachine : public AbstractStateMachine<MeleeState> {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(MeleeStateMachine, (AbstractStateMachine<MeleeState>), (), (), ())
};

}
