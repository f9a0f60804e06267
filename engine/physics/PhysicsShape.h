#pragma once

#include <optional>

#include "engine/core/Matrix.h"

namespace Engine {

// A solid in the world: the points within a radius of a box. A radius alone makes a sphere, a line with a radius a
// capsule.
struct PhysicsShape {
    Vector3 center;
    Vector3 axes[3] = {Vector3::Right, Vector3::Up, Vector3::Forward};  // of length 1
    Vector3 half;                                                       // of the box, along its axes
    float radius = 0;

    struct Hit {
        float distance;
        Vector3 normal;
    };

    Bounds WorldBounds() const;
    bool Contains(Vector3 point) const { return Touches(point, 0); }
    bool Touches(Vector3 sphereCenter, float sphereRadius) const;
    bool Touches(const PhysicsShape& other) const;
    // Empty for a ray that misses or starts inside.
    std::optional<Hit> Raycast(Vector3 origin, Vector3 direction, float length) const;

private:
    Vector3 ToLocal(Vector3 point) const;
    Vector3 NearestOfBox(Vector3 point) const;
};

}
