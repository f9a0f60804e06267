#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

enum class BossSniperStates { ChangingPosition, Aiming, Shooting };

// From place to place, with a shot at each. She looks for another one when the hero comes too near or leaves her
// behind, until her line is red.
class BossSniperStateMachine : public AbstractStateMachine<BossSniperStates> {
public:
    void OnCreated() override;

private:
    bool hasMadeWay = false;  // for the hero, since her last shot
    BOOST_DESCRIBE_CLASS(BossSniperStateMachine, (AbstractStateMachine<BossSniperStates>), (), (), ())
};

}
