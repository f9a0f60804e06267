/*
 * Adds blows to the chase: he goes on following while he turns and strikes.
 */
#include "game/world/enemies/states/MeleeFollowAttackState.h"

#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

void MeleeFollowAttackState::OnUpdate() {
    constexpr float TurnsPerSecond = 10;
    FollowingState::OnUpdate();
    if (!Target().IsTargetInAttackRange()) return;
    Target().TurnSlowlyToTarget(TurnsPerSecond);
    // One blow at a time, and none without sight of the hero or once he is dead.
    if (!Target().IsAttacking() && Target().IsTargetInSight() && !CharacterBehaviour::IsDead()) Target().BeginAttack();
}

}
