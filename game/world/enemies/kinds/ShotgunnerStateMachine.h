/*
 * A FighterStateMachine that keeps the default options and adds no states or transitions of its
 * own.
 */
#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class ShotgunnerStateMachine : public FighterStateMachine {
public:
    ShotgunnerStateMachine() : FighterStateMachine({}) {}
    BOOST_DESCRIBE_CLASS(ShotgunnerStateMachine, (FighterStateMachine), (), (), ())
};

}
