#pragma once

#include <memory>
#include <optional>

#include "engine/core/Matrix.h"

namespace Engine {

class TriangleTree;

struct SurfaceHit {
    float distance;
    Vector3 normal;
};

// What a collider is in the world: a box; or, with a radius, a capsule along its second axis, or a sphere when it has
// no length; or a surface of triangles.
struct PhysicsShape {
    Vector3 center;
    Vector3 axes[3] = {Vector3::Right, Vector3::Up, Vector3::Forward};  // of length 1
    Vector3 half{};                                                     // along the axes, without the radius
    float radius = 0;
    std::shared_ptr<const TriangleTree> triangles{};

    // A sphere without a radius touches nothing.
    bool IsNothing() const { return half == Vector3::Zero && radius <= 0 && !triangles; }
    Bounds WorldBounds() const;
    bool Contains(Vector3 point) const { return Touches(point, 0); }
    bool Touches(Vector3 sphereCenter, float sphereRadius) const;
    bool Touches(const PhysicsShape& other) const;
    // Along a direction of length 1. Empty for a ray that misses or starts inside.
    std::optional<SurfaceHit> Raycast(Vector3 origin, Vector3 direction, float length) const;

private:
    Vector3 ToLocal(Vector3 point) const;
    Vector3 NearestOfBox(Vector3 point) const;
};

}
