#pragma once

#include "game/world/enemies/states/AttackingState.h"

namespace Tolvane {

// An attack after a moment of aiming, in which the hero can get out of the way.
class AimAndAttackState : public AttackingState {
public:
    using AttackingState::AttackingState;
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override;
    bool IsFinished() const override { return hasAttacked && AttackingState::IsFinished(); }

private:
    float attackTime = 0;
    bool hasAttacked = false;
};

}
