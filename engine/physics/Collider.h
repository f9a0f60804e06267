#pragma once

#include <optional>

#include "engine/core/Matrix.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

struct RayHit;
struct PhysicsShape;

// A shape in the physical world. Triggers only notice what touches them; solid ones also stop bodies. Contacts go to
// the components on the collider's own object: see Component::OnTriggerEntered. Which layers meet stands in layers.xml.
//
// It may be moved by writing its object's place; rays and overlaps see that at once.
class Collider : public Component, private IPlaceListener {
public:
    ~Collider() override;

    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool trigger);
    // Right in the same call, also for objects that are switched off.
    Bounds WorldBounds() const;
    // Against this collider alone. A ray that starts inside misses, and so does every ray while the collider is off.
    std::optional<RayHit> Raycast(Vector3 origin, Vector3 direction, float length) const;
    bool Contains(Vector3 point) const;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // The shape in the world, from the fields and the object's place.
    virtual PhysicsShape MakeShape() const = 0;
    // Another size: whoever touches the collider leaves it and, if he still does, enters it again.
    void MarkResized();

private:
    friend class Contacts;
    friend class ShapeStore;
    void OnMoved() override;
    void ListenForMoves() const;

    bool isTrigger = false;
    bool isResized = false;  // since contacts were last told
    bool isOutOfDate = false;
    int shelf = 0, slot = -1;          // in the store of shapes
    std::int64_t switchedOn = 0;       // a new number each time
    mutable Collider* next = nullptr;  // on the same object
    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), (isTrigger))
};

class BoxCollider final : public Collider {
public:
    void SetBox(Vector3 newCenter, Vector3 newSize);

protected:
    PhysicsShape MakeShape() const override;

private:
    Vector3 center, size = Vector3::One;
    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (), (), (center, size))
};

class SphereCollider final : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float newRadius) { SetSphere(center, newRadius); }  // with 0 it touches nothing
    void SetSphere(Vector3 newCenter, float newRadius);

protected:
    PhysicsShape MakeShape() const override;

private:
    Vector3 center;
    float radius = 0.5f;
    BOOST_DESCRIBE_CLASS(SphereCollider, (Collider), (), (), (center, radius))
};

// Upright. The height counts the round ends.
class CapsuleCollider final : public Collider {
public:
    float Radius() const { return radius; }
    void SetCapsule(Vector3 newCenter, float newRadius, float newHeight);

protected:
    PhysicsShape MakeShape() const override;

private:
    Vector3 center;
    float radius = 0.5f, height = 2;
    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Collider), (), (), (center, radius, height))
};

}
