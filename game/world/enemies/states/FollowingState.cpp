/*
 * Keeps moving towards the hero, finding a new way only when something has changed, and walks
 * instead of running during an attack.
 */
#include "game/world/enemies/states/FollowingState.h"

namespace Tolvane {

using namespace Engine;

void FollowingState::OnStart() { TakeWay(); }

void FollowingState::TakeWay() {
    destination = Target().TargetPosition();
    wasInSight = Target().IsTargetInSight();
    Target().ApproachTarget();
}

void FollowingState::OnUpdate() {
    const EnemyStats& stats = Target().Stats();
    // Compared as squares: a patience of 0.5 means more than 0.25 here.
    bool hasTargetMoved = (Target().TargetPosition() - destination).SquaredLength() > patience * patience;
    // Gaining or losing sight renews the way too, even if the hero stood still.
    if (hasTargetMoved || Target().IsTargetInSight() != wasInSight) TakeWay();
    bool isRunning = !Target().IsAttacking();
    Target().SetSpeed(isRunning ? stats.moveSpeed : stats.patrollingSpeed);
    Target().AnimateMovement(isRunning ? 1 : stats.patrollingMutliplier);
}

void FollowingState::OnEnd() { Target().StopMoving(); }

}
