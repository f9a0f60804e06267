/*
 * Builds two states for melee enemies, patrolling and attacking, with one way between them.
 */
#include "game/world/enemies/kinds/MeleeStateMachine.h"

#include "engine/scene/ComponentType.h"
#include "game/world/enemies/states/MeleeFollowAttackState.h"
#include "game/world/enemies/states/PatrollingState.h"

namespace Tolvane {

ENGINE_COMPONENT(MeleeStateMachine)

void MeleeStateMachine::OnCreated() {
    auto& enemy = *GetComponent<BaseEnemyBehavior>();
    // Being hurt is enough, even when the hero is out of his vision range.
    auto takeNotice = [&enemy](MeleeState& next) {
        next = MeleeState::Attacking;
        return enemy.IsTargetInVisionRange() || enemy.HasTakenDamage();
    };
    states[MeleeState::Patrolling] = {std::make_unique<PatrollingState>(enemy), {{takeNotice}}};
    // The empty list means no transition leads back to patrolling.
    states[MeleeState::Attacking] = {std::make_unique<MeleeFollowAttackState>(enemy), {}};
}

}
