#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

// One attack, standing still and looking at the hero.
class AttackingState : public StateBehavior<BaseEnemyBehavior> {
public:
    using StateBehavior::StateBehavior;
    void OnStart() override;
    void OnUpdate() override;
    virtual bool IsFinished() const;

protected:
    void Attack();

private:
    float deadline = 0;  // an animation may never tell its end
};

}
