#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

// Walls don't stop what he throws, and the throw is slow enough without aiming.
class GrenaderStateMachine : public FighterStateMachine {
public:
    GrenaderStateMachine() : FighterStateMachine({.attacksOverCover = true, .sparesTheDead = true}) {}
    BOOST_DESCRIBE_CLASS(GrenaderStateMachine, (FighterStateMachine), (), (), ())

protected:
    std::unique_ptr<AttackingState> MakeAttack() override { return std::make_unique<AttackingState>(Enemy()); }
};

}
