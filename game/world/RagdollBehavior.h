#pragma once

#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

namespace Tolvane {

using namespace Engine;

// Lets a beaten figure fall: hands its bones over to physics and takes them back. Switch the figure's animator off
// first, or it holds them.
class RagdollBehavior {
public:
    // Finds the bones that have a body, below the object.
    void Init(SceneObject& ragdollParent);
    void Activate();
    void ActivateWithForce(Vector3 point, float force, float radius);
    void Disable();
    // Every bone back to where it was at first.
    void Reset();

private:
    struct Bone {
        Ref<RigidBody> body;
        Ref<Collider> collider;
        Vector3 position, scale;
        Quaternion rotation;
    };
    void SetFalling(bool isFalling);

    std::vector<Bone> bones;
};

}
