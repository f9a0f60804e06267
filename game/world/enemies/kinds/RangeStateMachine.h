/*
 * A FighterStateMachine that keeps the default options and adds no states or transitions.
 */
#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class RangeStateMachine : public FighterStateMachine {
public:
    RangeStateMachine() : FighterStateMachine({}) {}
    BOOST_DESCRIBE_CLASS(RangeStateMachine, (FighterStateMachine), (), (), ())
};

}
