#include "game/world/enemies/states/FollowingState.h"

namespace Tolvane {

using namespace Engine;

void FollowingState::OnStart() { TakeWay(); }

void FollowingState::TakeWay() {
    destination = Target().TargetPosition();
    Target().ApproachTarget();
}

void FollowingState::OnUpdate() {
    const EnemyStats& stats = Target().Stats();
    if ((Target().TargetPosition() - destination).SquaredLength() > patience * patience) TakeWay();
    bool isRunning = !Target().IsAttacking();
    Target().SetSpeed(isRunning ? stats.moveSpeed : stats.patrollingSpeed);
    Target().AnimateMovement(isRunning ? 1 : stats.patrollingMutliplier);
}

void FollowingState::OnEnd() { Target().StopMoving(); }

}
