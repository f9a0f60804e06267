/*
 * Gives these enemies the common fighter's states, with all rules at their defaults.
 */
#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

class CowboyStateMachine : public FighterStateMachine {
public:
    CowboyStateMachine() : FighterStateMachine({}) {}
    BOOST_DESCRIBE_CLASS(CowboyStateMachine, (FighterStateMachine), (), (), ())
};

}
