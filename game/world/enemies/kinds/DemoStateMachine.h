/*
 * Adapts the common fighter to an enemy that blows itself up.
 */
#pragma once

#include "game/world/enemies/kinds/FighterStateMachine.h"

namespace Tolvane {

// He has only one attack.
class DemoStateMachine : public FighterStateMachine {
public:
    // While the hero is dead he keeps following and starts no attack from there.
    DemoStateMachine() : FighterStateMachine({.sparesTheDead = true}) {}
    BOOST_DESCRIBE_CLASS(DemoStateMachine, (FighterStateMachine), (), (), ())

protected:
    std::unique_ptr<AttackingState> MakeAttack() override { return std::make_unique<AttackingState>(Enemy()); }
    // Runs before the first decision and expects its enemy to be a DemoEnemyBehavior.
    void OnNoticed() override;
};

}
