#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class NavigationMesh;

// Walks its object over the baked surface. With a destination it goes there, turns as it goes and keeps clear of
// others. Without one it only keeps whoever else moves the object on the surface: he slides along walls instead of
// walking through them.
//
// Others may write place and rotation at any time; a jump of more than a metre counts as a new place.
class NavigationAgent final : public Component {
public:
    // Only while it is switched on and stands on the surface; right in the call that switches it on.
    bool IsOnMesh() const;

    // A point that can't be reached leads as near as possible.
    void SetDestination(Vector3 point);
    void ClearDestination();
    // Stands still and keeps the destination.
    void SetStopped(bool stopped);
    // Puts the object somewhere else at once.
    void Warp(Vector3 position);

    float Speed() const { return speed; }
    void SetSpeed(float metresPerSecond) { speed = metresPerSecond; }
    void SetAngularSpeed(float degreesPerSecond) { angularSpeed = degreesPerSecond; }
    void SetStoppingDistance(float distance) { stoppingDistance = distance; }
    float Radius() const { return radius; }
    // Things up to twice as wide no longer hold up whoever else moves the object: he slips round their nearer end.
    void SetDetour(float aside) { detour = aside; }
    // How it really gets on: zero as well for a walker whom others hold up.
    Vector3 Velocity() const { return velocity; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Navigation;
    bool IsWalker() const { return hasDestination && !isStopped; }
    void KeepOnMesh();
    Vector3 SlipPastEnd(const NavigationMesh& mesh, Vector3 moved, Vector3 kept);
    void Walk(float seconds);
    float WayLeft() const;
    Vector3 FollowWay(float length);
    void NoticeHoldUp(float seconds);
    void MakeWayFor(const NavigationAgent& other, float share);
    void StepAsideFrom(const NavigationAgent& other, float seconds);

    float speed = 3.5f, angularSpeed = 360, stoppingDistance = 0, radius = 0.4f;
    float acceleration = 30;
    float slipsPast = 0;  // how much of an edge's end doesn't stop who runs against it
    float detour = 0;     // the same for what has free floor behind it
    Vector3 slippingTo;   // begun a moment ago
    float slippingTill = 0;

    bool hasDestination = false, isStopped = false, isWayOld = false;
    bool hasWalked = false;  // by itself
    Vector3 destination, velocity;
    std::vector<Vector3> way;  // corners ahead, the next one last
    float pace = 0;
    float shortestWay = 0;
    float secondsHeldUp = 0;  // without getting nearer than that
    bool isTouching = false, isSqueezing = false;
    float passingSide = 1;  // of others who stand in its way; 1: right, -1: left
    Vector3 lastPoint;
    BOOST_DESCRIBE_CLASS(NavigationAgent, (Component), (), (),
                         (speed, angularSpeed, stoppingDistance, radius, acceleration, slipsPast))
};

}
