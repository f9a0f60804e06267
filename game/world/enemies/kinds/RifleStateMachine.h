/*
 * A FighterStateMachine that keeps the default options and adds no states or transitions.
 */
#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class RifleStateMachine : public FighterStateMachine {
public:
    RifleStateMachine() : FighterStateMachine({}) {}
    BOOST_DESCRIBE_CLASS(RifleStateMachine, (FighterStateMachine), (), (), ())
};

}
