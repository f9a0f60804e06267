/*
 * Walks a round of points with a rest at each. Update switches between walking and resting, and
 * Arrive starts the rest.
 */
#include "game/world/enemies/states/PatrollingState.h"

#include "engine/core/Time.h"

namespace Tolvane {

using namespace Engine;

void PatrollingState::OnStart() {
    pointId = 0;
    isResting = false;
    Target().SetSpeed(Target().Stats().patrollingSpeed);
    // Without points he stays where he is.
    if (!Target().PatrollingPoints().empty()) Target().MoveToPoint(Target().PatrollingPoints().front());
}

void PatrollingState::OnUpdate() {
    Target().AnimateMovement(Target().Stats().patrollingMutliplier);
    const std::vector<Vector3>& points = Target().PatrollingPoints();
    if (points.empty()) return;
    if (!isResting) {
        // Near enough is less than 1 away.
        if ((Position() - points[pointId]).SquaredLength() < 1) Arrive();
    } else if (points.size() > 1 && Time::Now() >= restEnd) {
        isResting = false;
        Target().MoveToPoint(points[pointId]);
    }
}

void PatrollingState::Arrive() {
    Target().StopMoving();
    isResting = true;
    restEnd = Time::Now() + Target().Stats().patrollingIdleDuration;
    // Moved on at arrival, so during the rest it already names the next point. Three points go 0,
    // 1, 2, 0.
    pointId = (pointId + 1) % Target().PatrollingPoints().size();
}

void PatrollingState::OnEnd() { Target().StopMoving(); }

}
