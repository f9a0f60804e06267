#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

// Lets a beaten figure fall: hands its bones over to physics and takes them back.
class RagdollBehavior {
public:
    void Init(Engine::SceneObject& /*ragdollParent*/) {}
    void ActivateWithForce(Engine::Vector3 /*point*/, float /*force*/, float /*radius*/) {}
    void Disable() {}
};

}
