/*
 * Carries out the step for the bodies that are switched on: kinematic ones are put at their goal,
 * dynamic ones are handed over together to the falling simulation. Speeds set from outside are
 * only noted here and flagged for that simulation. Switching a body off or changing its kind drops
 * speed and goal and has the simulation forget it.
 */
#include "engine/physics/RigidBody.h"

#include "engine/core/Time.h"
#include "engine/physics/Bodies.h"
#include "engine/physics/FallingBodies.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(RigidBody)

void Bodies::Remove(RigidBody& body) {
    std::erase(all, &body);
    FallingBodies::Forget(body);
}

void Bodies::Step() {
    // Kept between steps so that its memory is reused; hence the clearing.
    static std::vector<RigidBody*> falling;
    falling.clear();
    for (RigidBody* body : all) {
        if (!body->isKinematic) falling.push_back(body);
        // Each goal is used once; without another MoveTo the body stays where it is.
        if (std::exchange(body->hasGoal, false)) body->Object().SetPosition(body->goal);
    }
    if (!falling.empty()) FallingBodies::Step(falling);
}

void RigidBody::OnEnabled() { Bodies::Add(*this); }

void RigidBody::OnDisabled() {
    Bodies::Remove(*this);
    velocity = angularVelocity = {};
    hasGoal = false;  // it may come back somewhere else
}

void RigidBody::SetKinematic(bool kinematic) {
    if (kinematic == isKinematic) return;
    isKinematic = kinematic;
    velocity = angularVelocity = {};
    hasGoal = false;
    FallingBodies::Forget(*this);
}

void RigidBody::MoveTo(Vector3 position) {
    goal = position;
    hasGoal = isKinematic;
}

void RigidBody::SetVelocity(Vector3 newVelocity) {
    if (isKinematic) return;
    velocity = newVelocity;
    isDisturbed = true;
}

void RigidBody::Sleep() {
    velocity = angularVelocity = {};
    isDisturbed = false;
    FallingBodies::Sleep(*this);
}

void RigidBody::AddExplosionForce(float force, Vector3 center, float radius) {
    Vector3 away = Object().Position() - center;
    // At 4 from the center with radius 10 the strength is 0.6; from the edge outwards it is 0. A
    // radius of 0 or less pushes fully at every distance.
    float strength = radius > 0 ? 1 - Clamp01(away.Length() / radius) : 1;
    SetVelocity(velocity + away.Normalized() * (force * strength * Time::Step / mass));
}

}
