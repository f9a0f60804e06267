#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class ShotgunnerStateMachine : public FighterStateMachine {
public:
    ShotgunnerStateMachine() : FighterStateMachine({.attacksOnlyInSight = true}) {}
    BOOST_DESCRIBE_CLASS(ShotgunnerStateMachine, (FighterStateMachine), (), (), ())
};

}
