#pragma once

#include "game/enemies/BaseEnemyBehavior.h"
#include "game/framework/AbstractStateMachine.h"

namespace Tolvane {

enum class BossSniperStates { ChangingPosition, Aiming, Shooting };

// From place to place, with a shot at each.
class BossSniperStateMachine : public AbstractStateMachine<BossSniperStates> {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(BossSniperStateMachine, (AbstractStateMachine<BossSniperStates>), (), (), ())
};

}
