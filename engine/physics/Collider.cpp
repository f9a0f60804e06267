/*
 * Turns collider fields and the object's matrix into shapes in the world, and keeps the store of
 * shapes informed. Queries on a single collider make a fresh shape, so they do not depend on the
 * store. Switching on or off enters the collider into the store or takes it out, and then renews
 * the chain through which a move of the object reaches its colliders. Changes of size, trigger
 * state or place mark the stored shape as out of date.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "engine/physics/ShapeStore.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(BoxCollider)
ENGINE_COMPONENT(SphereCollider)
ENGINE_COMPONENT(CapsuleCollider)

namespace {

struct Placed {
    Vector3 center, scale;
    Vector3 axes[3];
};

Placed PlaceOf(const SceneObject& object, Vector3 center) {
    const Matrix4& matrix = object.ToWorld();
    Placed placed{matrix.TransformPoint(center), {}, {}};
    float lengths[3];
    for (int i = 0; i < 3; ++i) {
        // The length of an axis is the scale along it, so scale is never negative; a mirrored
        // object shows it in the axis instead. An axis scaled to 0 stays zero, which avoids a
        // division by zero.
        lengths[i] = matrix.Axis(i).Length();
        placed.axes[i] = lengths[i] > 0 ? matrix.Axis(i) / lengths[i] : Vector3::Zero;
    }
    placed.scale = {lengths[0], lengths[1], lengths[2]};
    return placed;
}

}

Collider::~Collider() {
    // The store refers to the collider, so it must not outlive its entry there. A slot below 0
    // means that it has none.
    if (slot >= 0) ShapeStore::Remove(*this);
}

void Collider::SetTrigger(bool trigger) {
    isTrigger = trigger;
    ShapeStore::MarkOutOfDate(*this);
}

Bounds Collider::WorldBounds() const { return MakeShape().WorldBounds(); }
bool Collider::Contains(Vector3 point) const { return MakeShape().Contains(point); }

std::optional<RayHit> Collider::Raycast(Vector3 origin, Vector3 direction, float length) const {
    if (!IsActiveAndEnabled()) return std::nullopt;
    // Made one long, so that length and distance are in world units whatever the caller passes.
    direction = direction.Normalized();
    auto hit = MakeShape().Raycast(origin, direction, length);
    if (!hit) return std::nullopt;
    return RayHit{const_cast<Collider*>(this), origin + direction * hit->distance, hit->normal, hit->distance};
}

void Collider::OnEnabled() {
    ShapeStore::Add(*this);
    // Comes after the store's call, because the chain is made of the colliders that have a slot.
    ListenForMoves();
}

void Collider::OnDisabled() {
    ShapeStore::Remove(*this);
    ListenForMoves();
}

// An object has one listener: the last of its colliders that are on, which tells the others.
void Collider::ListenForMoves() const {
    // With A, B and C switched on in this order, C becomes the listener and the chain runs C, B,
    // A. With none on, the listener is null.
    Collider* last = nullptr;
    for (Collider* collider : Object().GetComponents<Collider>())
        if (collider->slot >= 0) collider->next = std::exchange(last, collider);
    Object().SetPlaceListener(last);
}

void Collider::OnMoved() {
    for (Collider* collider = this; collider; collider = collider->next) ShapeStore::MarkOutOfDate(*collider);
}

void Collider::MarkResized() {
    // Contacts reads this to end and begin the collider's contacts anew, and then resets it.
    isResized = true;
    ShapeStore::MarkOutOfDate(*this);
}

void BoxCollider::SetBox(Vector3 newCenter, Vector3 newSize) {
    // The same values must not count as a resize, or whatever touches the box would leave and
    // enter again.
    if (newCenter == center && newSize == size) return;
    center = newCenter;
    size = newSize;
    MarkResized();
}

PhysicsShape BoxCollider::MakeShape() const {
    Placed placed = PlaceOf(Object(), center);
    // A size of (1, 2, 1) at scale (2, 1, 1) gives half sizes of (1, 1, 0.5).
    return {placed.center, {placed.axes[0], placed.axes[1], placed.axes[2]}, size * placed.scale * 0.5f, 0, nullptr};
}

void SphereCollider::SetSphere(Vector3 newCenter, float newRadius) {
    if (newCenter == center && newRadius == radius) return;
    center = newCenter;
    radius = newRadius;
    MarkResized();
}

PhysicsShape SphereCollider::MakeShape() const {
    Placed placed = PlaceOf(Object(), center);
    // A ball stays a ball under uneven scale and takes the largest: radius 0.5 at scale (1, 3, 2)
    // becomes 1.5.
    return {.center = placed.center, .radius = radius * std::max({placed.scale.x, placed.scale.y, placed.scale.z})};
}

void CapsuleCollider::SetCapsule(Vector3 newCenter, float newRadius, float newHeight) {
    if (newCenter == center && newRadius == radius && newHeight == height) return;
    center = newCenter;
    radius = newRadius;
    height = newHeight;
    MarkResized();
}

PhysicsShape CapsuleCollider::MakeShape() const {
    Placed placed = PlaceOf(Object(), center);
    float thickness = radius * std::max(placed.scale.x, placed.scale.z);
    // The half height leaves out the round ends: height 2 and radius 0.5 give 0.5. If the ends
    // take up the whole height it stops at 0, and the shape is a ball.
    return {placed.center,
            {placed.axes[0], placed.axes[1], placed.axes[2]},
            {0, std::max(height * placed.scale.y * 0.5f - thickness, 0.0f), 0},
            thickness,
            nullptr};
}

}
