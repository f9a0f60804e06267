/*
 * Gives collision code a mesh as a triangle tree in world space, built when a shape is asked for
 * and kept until the mesh or its placement changes.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/physics/PhysicsShape.h"
#include "engine/physics/TriangleTree.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(MeshCollider)

void MeshCollider::SetSurface(Mesh* newMesh) {
    mesh = newMesh;
    tree.reset();
    MarkResized();
}

PhysicsShape MeshCollider::MakeShape() const {
    const Matrix4& place = Object().ToWorld();
    PhysicsShape shape;
    shape.center = place.Position();
    if (!mesh || mesh->Shape().indices.empty()) return shape;
    if (!tree || treePlace != place) {
        // The tree holds world points, so even a small move transforms a fresh copy and builds
        // everything again.
        std::vector<Vector3> points = mesh->Shape().positions;
        for (Vector3& point : points) point = place.TransformPoint(point);
        tree = std::make_shared<TriangleTree>(std::move(points), mesh->Shape().indices);
        treePlace = place;
    }
    shape.triangles = tree;
    return shape;
}

}
