#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

enum class BossSniperStates { ChangingPosition, Aiming, Shooting };

// From place to place, with a shot at each.
class BossSniperStateMachine : public AbstractStateMachine<BossSniperStates> {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(BossSniperStateMachine, (AbstractStateMachine<BossSniperStates>), (), (), ())
};

}
