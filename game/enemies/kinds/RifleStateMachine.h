/*
 * A FighterStateMachine that hands its base an empty argument and changes nothing else.
 */
#pragma once

#include "game/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class RifleStateMachine : public FighterStateMachine {
public:
    RifleStateMachine() : FighterStateMachine({}) {}
    BOOST_DESCRIBE_CLASS(RifleStateMachine, (FighterStateMachine), (), (), ())
};

}
