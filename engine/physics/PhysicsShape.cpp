#include "engine/physics/PhysicsShape.h"

#include <algorithm>

namespace Engine {

namespace {

Vector3 Clamped(Vector3 p, Vector3 half) {
    return {Clamp(p.x, -half.x, half.x), Clamp(p.y, -half.y, half.y), Clamp(p.z, -half.z, half.z)};
}

// Where a ray enters a box around the origin, in the box's own space.
std::optional<PhysicsShape::Hit> EnterBox(Vector3 origin, Vector3 direction, Vector3 half, float length) {
    float enter = -1, leave = length;
    Vector3 normal;
    const float starts[] = {origin.x, origin.y, origin.z}, ways[] = {direction.x, direction.y, direction.z},
                halves[] = {half.x, half.y, half.z};
    for (int axis = 0; axis < 3; ++axis) {
        if (std::fabs(ways[axis]) < 1e-8f) {
            if (std::fabs(starts[axis]) > halves[axis]) return std::nullopt;
            continue;
        }
        float near = (-halves[axis] - starts[axis]) / ways[axis], far = (halves[axis] - starts[axis]) / ways[axis];
        if (near > far) std::swap(near, far);
        if (near > enter) {
            enter = near;
            normal = {};
            (axis == 0 ? normal.x : axis == 1 ? normal.y : normal.z) = ways[axis] > 0 ? -1.0f : 1.0f;
        }
        leave = std::min(leave, far);
    }
    if (enter < 0 || enter > leave) return std::nullopt;
    return PhysicsShape::Hit{enter, normal};
}

}

Vector3 PhysicsShape::ToLocal(Vector3 point) const {
    Vector3 d = point - center;
    return {Dot(d, axes[0]), Dot(d, axes[1]), Dot(d, axes[2])};
}

Vector3 PhysicsShape::NearestOfBox(Vector3 point) const {
    Vector3 local = Clamped(ToLocal(point), half);
    return center + axes[0] * local.x + axes[1] * local.y + axes[2] * local.z;
}

Bounds PhysicsShape::WorldBounds() const {
    auto reach = [this](float Vector3::*part) {
        return std::fabs(axes[0].*part) * half.x + std::fabs(axes[1].*part) * half.y + std::fabs(axes[2].*part) * half.z +
               radius;
    };
    return {center, {reach(&Vector3::x), reach(&Vector3::y), reach(&Vector3::z)}};
}

bool PhysicsShape::Touches(Vector3 sphereCenter, float sphereRadius) const {
    float reach = radius + sphereRadius;
    return (NearestOfBox(sphereCenter) - sphereCenter).SquaredLength() <= reach * reach;
}

bool PhysicsShape::Touches(const PhysicsShape& other) const {
    if (other.half == Vector3::Zero) return Touches(other.center, other.radius);
    if (half == Vector3::Zero) return other.Touches(center, radius);
    // Two convex boxes: going to and fro between the nearest points closes in on the true distance.
    float reach = radius + other.radius;
    Vector3 mine = center;
    for (int i = 0; i < 24; ++i) {
        Vector3 theirs = other.NearestOfBox(mine);
        Vector3 next = NearestOfBox(theirs);
        if ((next - theirs).SquaredLength() <= reach * reach + 1e-8f) return true;
        if ((next - mine).SquaredLength() < 1e-10f) return false;
        mine = next;
    }
    return false;
}

std::optional<PhysicsShape::Hit> PhysicsShape::Raycast(Vector3 origin, Vector3 direction, float length) const {
    if (Contains(origin)) return std::nullopt;
    Vector3 start = ToLocal(origin), way{Dot(direction, axes[0]), Dot(direction, axes[1]), Dot(direction, axes[2])};
    auto toWorld = [this](Hit hit) {
        hit.normal = axes[0] * hit.normal.x + axes[1] * hit.normal.y + axes[2] * hit.normal.z;
        return hit;
    };
    if (radius == 0) {
        auto hit = EnterBox(start, way, half, length);
        if (hit) hit = toWorld(*hit);
        return hit;
    }
    // Step as far as the nearest point is away: never through the surface, and there in a few steps.
    float travelled = 0;
    for (int i = 0; i < 64 && travelled <= length; ++i) {
        Vector3 point = start + way * travelled;
        Vector3 out = point - Clamped(point, half);
        float distance = out.Length() - radius;
        if (distance < 0.0005f) return toWorld({travelled, out.Normalized()});
        travelled += distance;
    }
    return std::nullopt;
}

}
