/*
 * Collects the rigid bodies under a figure together with their colliders and first local poses,
 * then switches the whole set between limp and held. Init has to run first, as the other methods
 * work on the list it fills.
 */
#include "game/world/RagdollBehavior.h"

namespace Tolvane {

using namespace Engine;

void RagdollBehavior::Init(SceneObject& ragdollParent) {
    bones.clear();
    for (RigidBody* body : ragdollParent.GetComponentsInChildren<RigidBody>()) {
        SceneObject& object = body->Object();
        // A body on the parent itself is left out, so switching and resetting touch only what
        // hangs below it.
        if (&object == &ragdollParent) continue;
        bones.push_back({body, object.GetComponent<Collider>(), object.LocalPosition(), object.LocalScale(),
                         object.LocalRotation()});
    }
    // Starts out held, whatever state the model's bodies and colliders came in.
    Disable();
}

void RagdollBehavior::Activate() { SetFalling(true); }

void RagdollBehavior::ActivateWithForce(Vector3 point, float force, float radius) {
    // The bodies are enabled and made non-kinematic first, since a kinematic body doesn't answer
    // to forces.
    SetFalling(true);
    for (const Bone& bone : bones)
        if (bone.body) bone.body->AddExplosionForce(force, point, radius);
}

void RagdollBehavior::Disable() { SetFalling(false); }

void RagdollBehavior::SetFalling(bool isFalling) {
    for (const Bone& bone : bones) {
        if (bone.collider) bone.collider->SetEnabled(isFalling);
        if (!bone.body) continue;
        bone.body->SetEnabled(isFalling);
        bone.body->SetKinematic(!isFalling);
        bone.body->SetGravity(isFalling);
        if (!isFalling) bone.body->Sleep();
    }
}

void RagdollBehavior::Reset() {
    for (const Bone& bone : bones) {
        if (!bone.body) continue;
        bone.body->Object().SetLocalPosition(bone.position);
        bone.body->Object().SetLocalRotation(bone.rotation);
        bone.body->Object().SetLocalScale(bone.scale);
    }
}

}
