/*
 * Runs to a random reachable place far from the hero. It picks another if the hero comes near that
 * place or is still too close on arrival, and finishes only once he has arrived and is out of flee
 * range.
 */
#include "game/world/enemies/states/FleeingState.h"

#include "engine/core/Random.h"
#include "engine/navigation/Navigation.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int Tries = 24;
constexpr float LongestWay = 14;  // as far as most rooms are long
constexpr float Arrival = 1.5f;

}

void FleeingState::OnStart() {
    Target().SetSpeed(Target().Stats().moveSpeed);
    TakeWay();
}

void FleeingState::TakeWay() {
    fleePoint = FindFarPoint();
    Target().MoveToPoint(fleePoint);
}

// Of some places that he can reach, the one farthest from the hero.
Vector3 FleeingState::FindFarPoint() const {
    // Starting from his own place, only points farther from the hero than he is now can win; if
    // none does, he stays.
    Vector3 hero = Target().TargetPosition(), best = Position();
    for (int i = 0; i < Tries; ++i) {
        Vector2 way = Random::InsideUnitCircle() * LongestWay;
        auto point = Navigation::NearestPoint(Position() + Vector3{way.x, 0, way.y}, 0.5f);
        bool isFarther = point && Distance(*point, hero) > Distance(best, hero);
        // Reachability is asked only for a point that would win.
        if (isFarther && Navigation::IsReachable(Position(), *point)) best = *point;
    }
    return best;
}

void FleeingState::OnUpdate() {
    float danger = Target().Stats().fleeDistance;
    Target().AnimateMovement();
    bool hasArrived = Distance(Position(), fleePoint) < Arrival;
    if (hasArrived && !Target().IsTargetInFleeRange()) return InvokeOnFinished();
    // A hero within fleeDistance of the goal spoils it, even while he is still on his way.
    if (hasArrived || Distance(Target().TargetPosition(), fleePoint) < danger) TakeWay();
}

void FleeingState::OnEnd() { Target().StopMoving(); }

}
