#pragma once

#include <vector>

#include "engine/physics/RigidBody.h"

namespace Engine {

// All bodies that are on, and their part of a physics step.
class Bodies {
public:
    static void Add(RigidBody& body) { all.push_back(&body); }
    static void Remove(RigidBody& body);
    static void Step();

private:
    static inline std::vector<RigidBody*> all;
};

}
