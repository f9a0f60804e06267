#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Moves its object by physics. A kinematic body goes exactly where it is told and stops at nothing; a dynamic one
// falls, tumbles and comes to rest on solid colliders. Its form is the solid collider on its own object; while that is
// off, it falls through everything.
class RigidBody final : public Component {
public:
    void SetKinematic(bool kinematic);
    void SetGravity(bool gravity) { usesGravity = gravity; }
    void SetMass(float newMass) { mass = newMass; }
    // Hangs on that body by a joint at this object's place.
    void JoinTo(RigidBody* other) { joinedTo = other; }

    // Of kinematic bodies, carried out when the next step is simulated.
    void MoveTo(Vector3 position);

    // Of dynamic bodies, in metres a second. Kinematic ones have none.
    Vector3 Velocity() const { return velocity; }
    void SetVelocity(Vector3 newVelocity);
    void Sleep();

    // Pushes away from a point for one step; less towards the edge of the radius.
    void AddExplosionForce(float force, Vector3 center, float radius);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Bodies;
    friend class FallingBodies;
    bool isKinematic = true;
    bool usesGravity = true;
    float mass = 1;
    Ref<RigidBody> joinedTo;
    float bend = 40;  // how many degrees the joint gives either way, from how it was when the fall began

    Vector3 velocity, angularVelocity;
    bool isDisturbed = false;  // has another speed than the simulation knows
    Vector3 goal;
    bool hasGoal = false;
    BOOST_DESCRIBE_CLASS(RigidBody, (Component), (), (), (isKinematic, usesGravity, mass, joinedTo, bend))
};

}
