/*
 * Tests boxes, capsules, spheres and triangle surfaces against points, spheres, rays and each
 * other. The first three are one form, a box core with a radius around it: the core has no size
 * for a sphere and only a length for a capsule. Points and rays are turned into the shape's own
 * axes, and hit normals are turned back. A shape with triangles leaves the answer to its tree.
 */
#include "engine/physics/PhysicsShape.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <algorithm>

#include "engine/physics/BulletMath.h"
#include "engine/physics/TriangleTree.h"

namespace Engine {

namespace {

// All of these work in the shape's own space, for rays that start outside.

std::optional<SurfaceHit> EnterBox(Vector3 origin, Vector3 direction, Vector3 half, float length) {
    const float starts[] = {origin.x, origin.y, origin.z}, ways[] = {direction.x, direction.y, direction.z},
                halves[] = {half.x, half.y, half.z};
    // The ray is inside the box from the last entry into a pair of faces to the first exit from
    // one. From x = -5 along +x with a half of 2, it enters at 3, leaves at 7, and the normal is
    // -x.
    float enter = -1, leave = length;
    int entered = 0;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to these faces the ray is either outside them for good or not limited by them,
        // and the division below would be useless.
        if (std::fabs(ways[axis]) < 1e-8f) {
            if (std::fabs(starts[axis]) > halves[axis]) return std::nullopt;
            continue;
        }
        float near = (-halves[axis] - starts[axis]) / ways[axis], far = (halves[axis] - starts[axis]) / ways[axis];
        if (near > far) std::swap(near, far);
        if (near > enter) {
            enter = near;
            entered = axis;
        }
        leave = std::min(leave, far);
    }
    // A negative entry means that the box is behind the start or around it; an entry after the
    // exit means that the ray passes by.
    if (enter < 0 || enter > leave) return std::nullopt;
    float side = ways[entered] > 0 ? -1.0f : 1.0f;
    return SurfaceHit{enter, {entered == 0 ? side : 0, entered == 1 ? side : 0, entered == 2 ? side : 0}};
}

std::optional<SurfaceHit> EnterSphere(Vector3 origin, Vector3 direction, float radius, float length) {
    // As the direction has length 1, this is how far along the ray the point nearest to the middle
    // lies. From x = -5 along +x with radius 2 it is 5, the miss is 0, and the hit is at 3.
    float towards = -Dot(origin, direction);
    // From the point nearest to the middle: precise for far starts as well.
    float squaredMiss = (origin + direction * towards).SquaredLength();
    if (squaredMiss > radius * radius) return std::nullopt;
    float distance = towards - std::sqrt(radius * radius - squaredMiss);
    if (distance < 0 || distance > length) return std::nullopt;
    return SurfaceHit{distance, (origin + direction * distance) / radius};
}

std::optional<SurfaceHit> EnterCapsule(Vector3 origin, Vector3 direction, float halfLength, float radius,
                                       float length) {
    // The round wall first; where it is hit beyond an end, that end's sphere decides.
    float a = direction.x * direction.x + direction.z * direction.z;
    // In x and z the wall is met where a*t*t + 2*b*t + c = 0. The factor 2 is left out of b, so
    // root is b*b - a*c without the usual 4.
    float b = origin.x * direction.x + origin.z * direction.z;
    float c = origin.x * origin.x + origin.z * origin.z - radius * radius;
    float root = b * b - a * c;
    // The end spheres lie within the endless wall, so a ray that misses the wall misses them too.
    if (a > 1e-12f && root < 0) return std::nullopt;
    float height = direction.y > 0 ? -halfLength : halfLength;  // a ray along the wall meets the end it comes from
    if (a > 1e-12f) {
        float distance = (-b - std::sqrt(root)) / a;
        height = origin.y + direction.y * distance;
        if (std::fabs(height) <= halfLength) {
            if (distance < 0 || distance > length) return std::nullopt;
            return SurfaceHit{distance, (origin + direction * distance).WithY(0) / radius};
        }
    }
    // Shifting the origin puts the chosen end's sphere at zero, where EnterSphere expects it.
    return EnterSphere(origin - Vector3{0, height > 0 ? halfLength : -halfLength, 0}, direction, radius, length);
}

// The distance between two boxes, thin ones included; 0 when they overlap.
float DistanceBetween(const PhysicsShape& a, const PhysicsShape& b) {
    // Bullet gives its shapes a margin. Set to 0, it leaves the cores at their exact size, and the
    // caller accounts for the radii.
    btBoxShape first(ToBullet(a.half)), second(ToBullet(b.half));
    first.setMargin(0);
    second.setMargin(0);
    btGjkEpaSolver2::sResults result;
    bool areApart =
        btGjkEpaSolver2::Distance(&first, PlaceOf(a), &second, PlaceOf(b), ToBullet(b.center - a.center), result);
    return areApart ? result.distance : 0;
}

}

Vector3 PhysicsShape::ToLocal(Vector3 point) const {
    Vector3 way = point - center;
    return {Dot(way, axes[0]), Dot(way, axes[1]), Dot(way, axes[2])};
}

Vector3 PhysicsShape::NearestOfBox(Vector3 point) const {
    // A point inside the box is not moved by the clamping, so its distance comes out as 0.
    Vector3 local = Min(Max(ToLocal(point), -half), half);
    return center + axes[0] * local.x + axes[1] * local.y + axes[2] * local.z;
}

Bounds PhysicsShape::WorldBounds() const {
    if (triangles) return triangles->WorldBounds();
    // The farthest reach along one world axis is the sum of what each own axis adds to it. Half
    // sizes 2, 1, 1 turned 45 degrees about the second axis reach about 1.41 + 0.71 = 2.12 along
    // x.
    auto reach = [this](float Vector3::*part) {
        return std::fabs(axes[0].*part) * half.x + std::fabs(axes[1].*part) * half.y +
               std::fabs(axes[2].*part) * half.z + radius;
    };
    return {center, {reach(&Vector3::x), reach(&Vector3::y), reach(&Vector3::z)}};
}

bool PhysicsShape::Touches(Vector3 sphereCenter, float sphereRadius) const {
    if (triangles) return triangles->Touches({.center = sphereCenter, .radius = sphereRadius});
    float reach = radius + sphereRadius;
    return (NearestOfBox(sphereCenter) - sphereCenter).SquaredLength() <= reach * reach;
}

bool PhysicsShape::Touches(const PhysicsShape& other) const {
    // Surfaces go first: their half may be zero, and they would pass for spheres below. Spheres
    // then need only the nearest point of the other box, and the costlier distance search is left
    // for two shapes with real cores.
    if (triangles) return triangles->Touches(other);
    if (other.triangles) return other.triangles->Touches(*this);
    if (other.half == Vector3::Zero) return Touches(other.center, other.radius);
    if (half == Vector3::Zero) return other.Touches(center, radius);
    return DistanceBetween(*this, other) <= radius + other.radius;
}

std::optional<SurfaceHit> PhysicsShape::Raycast(Vector3 origin, Vector3 direction, float length) const {
    if (triangles) return triangles->Raycast(origin, direction, length);
    // The Enter functions count on a start outside, so this has to come before them.
    if (Contains(origin)) return std::nullopt;
    if (half == Vector3::Zero) return EnterSphere(origin - center, direction, radius, length);
    Vector3 start = ToLocal(origin), way{Dot(direction, axes[0]), Dot(direction, axes[1]), Dot(direction, axes[2])};
    auto hit = radius > 0 ? EnterCapsule(start, way, half.y, radius, length) : EnterBox(start, way, half, length);
    if (hit) hit->normal = axes[0] * hit->normal.x + axes[1] * hit->normal.y + axes[2] * hit->normal.z;
    return hit;
}

}
