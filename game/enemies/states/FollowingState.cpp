/*
 * Chases a moving point, asking for a new way only once it has drifted from the last destination.
 */
#include "game/enemies/states/FollowingState.h"

namespace Tolvane {

using namespace Engine;

void FollowingState::OnStart() { TakeWay(); }

void FollowingState::TakeWay() {
    destination = Target().TargetPosition();
    Target().MoveToPoint(destination);
}

void FollowingState::OnUpdate() {
    const EnemyStats& stats = Target().Stats();
    // Compares squares to spare a root: with patience 2, a drift of 3 gives 9 > 4.
    if ((Target().TargetPosition() - destination).SquaredLength() > patience * patience) TakeWay();
    Target().SetSpeed(Target().IsWalking() ? stats.patrollingSpeed : stats.moveSpeed);
    Target().AnimateMovement(Target().IsWalking() ? stats.patrollingMutliplier : 1);
}

void FollowingState::OnEnd() { Target().StopMoving(); }

}
