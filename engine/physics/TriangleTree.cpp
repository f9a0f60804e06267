/*
 * Puts world-space triangles into a Bullet tree and answers rays and overlaps through callbacks
 * that Bullet calls for the triangles near the question. Bullet does not copy the points and
 * corners but reads them through the source, so they must stay unchanged and outlive the tree.
 * Being in world space already, the triangles are used without a transform.
 */
#include "engine/physics/TriangleTree.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/physics/BulletMath.h"

namespace Engine {

struct TriangleTree::Source : btTriangleIndexVertexArray {};

TriangleTree::TriangleTree(std::vector<Vector3> newPoints, std::vector<std::uint32_t> newCorners)
    : points(std::move(newPoints)), corners(std::move(newCorners)), source(std::make_unique<Source>()) {
    // The box starts at a real corner, so that the world's origin is not included by accident. An
    // empty corner list throws here.
    bounds = {points.at(corners.at(0)), {}};
    for (std::uint32_t corner : corners) bounds.Include(points[corner]);
    btIndexedMesh mesh;
    mesh.m_numTriangles = static_cast<int>(corners.size() / 3);
    mesh.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(corners.data());
    // Three corners of 4 bytes each: a new triangle begins every 12 bytes.
    mesh.m_triangleIndexStride = 3 * sizeof(std::uint32_t);
    mesh.m_numVertices = static_cast<int>(points.size());
    mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(points.data());
    mesh.m_vertexStride = sizeof(Vector3);
    source->addIndexedMesh(mesh);
    tree = std::make_unique<btBvhTriangleMeshShape>(source.get(), true);
}

// Defined here because deleting the source and the Bullet shape needs their full types. Members go
// in reverse order: the tree first, then the source, then the vectors it reads.
TriangleTree::~TriangleTree() = default;

std::optional<SurfaceHit> TriangleTree::Raycast(Vector3 origin, Vector3 direction, float length) const {
    struct Nearest : btTriangleRaycastCallback {
        using btTriangleRaycastCallback::btTriangleRaycastCallback;
        // Bullet calls this only for a hit nearer than the last one and takes the returned
        // fraction as the new limit, so the normal left at the end is the nearest hit's.
        btScalar reportHit(const btVector3& hitNormal, btScalar fraction, int, int) override {
            normal = FromBullet(hitNormal);
            return fraction;
        }
        Vector3 normal;
    };
    btVector3 from = ToBullet(origin), to = ToBullet(origin + direction * length);
    Nearest nearest(from, to, btTriangleRaycastCallback::kF_FilterBackfaces);
    tree->performRaycast(&nearest, from, to);
    // The fraction starts at 1 and stays there when nothing is hit. A fraction of 0.25 on a ray of
    // length 20 gives a distance of 5.
    if (nearest.m_hitFraction >= 1) return std::nullopt;
    return SurfaceHit{nearest.m_hitFraction * length, nearest.normal};
}

bool TriangleTree::Touches(const PhysicsShape& solid) const {
    struct Search : btTriangleCallback {
        explicit Search(const PhysicsShape& solid)
            : core(ToBullet(solid.half)), place(PlaceOf(solid)), reach(solid.radius) {
            core.setMargin(0);
        }
        void processTriangle(btVector3* corners, int, int) override {
            // Bullet goes on offering triangles after a find; this makes the rest cheap.
            if (isFound) return;
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0);
            btGjkEpaSolver2::sResults result;
            // Distance returns false when core and triangle overlap, which counts as touching.
            // Otherwise the gap is compared with the radius, which the core leaves out.
            isFound = !btGjkEpaSolver2::Distance(&core, place, &triangle, btTransform::getIdentity(),
                                                 corners[0] - place.getOrigin(), result) ||
                      result.distance <= reach;
        }
        btBoxShape core;
        btTransform place;
        float reach;
        bool isFound = false;
    };
    if (solid.triangles) return false;  // two surfaces have no inside that could meet
    Search search(solid);
    Bounds around = solid.WorldBounds();
    // These bounds include the radius, so triangles that only the rounded part reaches are offered
    // too.
    tree->processAllTriangles(&search, ToBullet(around.Low()), ToBullet(around.High()));
    return search.isFound;
}

}
