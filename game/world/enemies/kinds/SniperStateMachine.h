#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

// He shows where he will shoot before every shot.
class SniperStateMachine : public FighterStateMachine {
public:
    SniperStateMachine() : FighterStateMachine({.attack = FighterState::Aiming}) {}
    void OnCreated() override;

protected:
    std::unique_ptr<AttackingState> MakeAttack() override;
    BOOST_DESCRIBE_CLASS(SniperStateMachine, (FighterStateMachine), (), (), ())
};

}
