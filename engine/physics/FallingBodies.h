#pragma once

#include <vector>

#include "engine/physics/RigidBody.h"

namespace Engine {

// Dynamic bodies in a Bullet world that knows the solid colliders they may fall onto.
class FallingBodies {
public:
    // One step of Time::Step for all of them.
    static void Step(const std::vector<RigidBody*>& bodies);
    static void Sleep(RigidBody& body);
    static void Forget(RigidBody& body);
};

}
