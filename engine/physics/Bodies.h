#pragma once

#include "engine/physics/RigidBody.h"

namespace Engine {

// Carries out what bodies are told, and lets dynamic ones fall in a Bullet world that knows the solid colliders.
class Bodies {
public:
    static void Add(RigidBody& body);
    static void Remove(RigidBody& body);
    // A dynamic body has another speed or form than Bullet knows.
    static void Refresh(RigidBody& body);
    static void Step();
};

}
