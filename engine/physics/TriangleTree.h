#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Matrix.h"

class btBvhTriangleMeshShape;

namespace Engine {

struct PhysicsShape;
struct SurfaceHit;

// A surface of triangles in the world, in a tree that finds the few that matter. Rays meet it from the front only, so a
// ray that starts inside a closed surface leaves it unseen.
class TriangleTree {
public:
    TriangleTree(std::vector<Vector3> newPoints, std::vector<std::uint32_t> newCorners);
    ~TriangleTree();

    Bounds WorldBounds() const { return bounds; }
    std::optional<SurfaceHit> Raycast(Vector3 origin, Vector3 direction, float length) const;
    bool Touches(const PhysicsShape& solid) const;

    const std::vector<Vector3>& Points() const { return points; }
    const std::vector<std::uint32_t>& Corners() const { return corners; }  // three a triangle
    btBvhTriangleMeshShape& ForBullet() const { return *tree; }

private:
    struct Source;
    std::vector<Vector3> points;
    std::vector<std::uint32_t> corners;
    Bounds bounds;
    std::unique_ptr<Source> source;
    std::unique_ptr<btBvhTriangleMeshShape> tree;
};

}
