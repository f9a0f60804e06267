#pragma once

#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

namespace Tolvane {

// Lets a beaten figure fall: hands its bones over to physics and takes them back. Switch the figure's animator off
// first, or it holds them.
class RagdollBehavior {
public:
    // Finds the bones that have a body, below the object.
    void Init(Engine::SceneObject& ragdollParent);
    void Activate();
    void ActivateWithForce(Engine::Vector3 point, float force, float radius);
    void Disable();
    // Every bone back to where it was at first.
    void Reset();

private:
    struct Bone {
        Engine::Ref<Engine::RigidBody> body;
        Engine::Ref<Engine::Collider> collider;
        Engine::Vector3 position, scale;
        Engine::Quaternion rotation;
    };
    void SetFalling(bool isFalling);

    std::vector<Bone> bones;
};

}
