/*
 * Moves rigid bodies in fixed steps. Switching a RigidBody on or off adds it to or removes it from
 * one of two places: a plain list for kinematic bodies, which go to the goals set by MoveTo and
 * TurnTo, or a single shared Bullet world for dynamic ones. Step applies the goals, brings the
 * scenery up to date, runs Bullet once and copies places and velocities back to the objects.
 * Velocities are in degrees on the engine's side and in radians on Bullet's where they are
 * angular.
 */
#include "engine/physics/Bodies.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/core/Time.h"
#include "engine/physics/ShapeStore.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"

namespace Engine {

ENGINE_COMPONENT(RigidBody)

namespace {

constexpr float Gravity = 9.81f;

btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

btTransform ToBullet(Vector3 position, Quaternion r) {
    return btTransform(btQuaternion(r.x, r.y, r.z, r.w), ToBullet(position));
}

// The shape's fields tell its kind. No half size means a ball, a half size with a radius means a
// capsule, and without a radius it is a box. Bullet wants a capsule's length without the round
// ends: half.y 0.5 and radius 0.5 give a length of 1 and a total height of 2.
std::unique_ptr<btCollisionShape> MakeBulletShape(const PhysicsShape& shape) {
    Vector3 half = shape.half + Vector3::One * shape.radius;
    if (shape.half == Vector3::Zero) return std::make_unique<btSphereShape>(shape.radius);
    if (shape.radius > 0) return std::make_unique<btCapsuleShape>(shape.radius, shape.half.y * 2);
    return std::make_unique<btBoxShape>(ToBullet(half));
}

btTransform PlaceOf(const PhysicsShape& shape) {
    const Vector3 *a = shape.axes;
    // Bullet takes the matrix row by row, while the shape's axes are its columns.
    btMatrix3x3 turn(a[0].x, a[1].x, a[2].x, a[0].y, a[1].y, a[2].y, a[0].z, a[1].z, a[2].z);
    return btTransform(turn, ToBullet(shape.center));
}

// A dynamic body in Bullet's world.
struct Simulated {
    RigidBody* owner;
    // Bullet keeps plain pointers to shape, body and joint. They live on the heap, so these
    // pointers stay good when the vector grows and moves its elements.
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btRigidBody> body;
    std::unique_ptr<btTypedConstraint> joint;
    btTransform toObject;  // from the middle of the shape
};

struct Scenery {
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btCollisionObject> object;
};

struct BulletWorld {
    // The order counts: the world is built from the four members above it, and the dispatcher from
    // the configuration.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    std::vector<Simulated> bodies;
    std::vector<Scenery> scenery;
    std::int64_t sceneryVersion = -1;

    // Bullet gives a body the world's gravity when it is added. It is zero here because Step sets
    // gravity body by body.
    BulletWorld() { world.setGravity({0, 0, 0}); }
};

BulletWorld& Bullet() {
    static BulletWorld bullet;
    return bullet;
}

std::vector<RigidBody*> kinematic;

// Builds the static side of the world anew, but only when the store's solid shapes have another
// version than last time.
void UpdateScenery(BulletWorld& bullet) {
    const auto& entries = ShapeStore::Current();
    if (bullet.sceneryVersion == ShapeStore::SolidVersion()) return;
    bullet.sceneryVersion = ShapeStore::SolidVersion();
    // The world holds plain pointers to these objects, so they leave it before clear() destroys
    // them.
    for (Scenery& piece : bullet.scenery) bullet.world.removeCollisionObject(piece.object.get());
    bullet.scenery.clear();
    for (const ShapeStore::Entry& entry : entries) {
        // A dynamic body already brings its own shape into the world; as scenery too, it would
        // collide with itself.
        if (entry.isTrigger || entry.collider->GetComponent<RigidBody>()) continue;
        Scenery piece{MakeBulletShape(entry.shape), std::make_unique<btCollisionObject>()};
        piece.object->setCollisionShape(piece.shape.get());
        piece.object->setWorldTransform(PlaceOf(entry.shape));
        int layer = entry.collider->Object().Layer();
        bullet.world.addCollisionObject(piece.object.get(), static_cast<int>(entry.layer),
                                        static_cast<int>(Layers::MeetingMask(layer)));
        bullet.scenery.push_back(std::move(piece));
    }
}

// Puts a dynamic body into the world where its object stands now. It has no velocity until Refresh
// hands over the fields.
void Simulate(BulletWorld& bullet, RigidBody& owner, float mass) {
    Simulated simulated;
    simulated.owner = &owner;
    SceneObject& object = owner.Object();
    Collider* collider = object.GetComponent<Collider>();
    PhysicsShape shape;
    shape.center = object.Position();
    // Without a collider the body is a small ball at the object's position.
    shape.radius = 0.05f;
    if (collider) shape = ShapeStore::ShapeOf(*collider);
    simulated.shape = MakeBulletShape(shape);
    btTransform middle = PlaceOf(shape);
    // Bullet moves the middle of the shape, not the object's origin. If the middle is 1 above the
    // origin of an unturned object, this is a shift of -1 in y, and Step multiplies by it to get
    // back to the object.
    simulated.toObject = middle.inverse() * ToBullet(object.Position(), object.Rotation());
    btVector3 inertia;
    simulated.shape->calculateLocalInertia(mass, inertia);
    simulated.body = std::make_unique<btRigidBody>(mass, nullptr, simulated.shape.get(), inertia);
    simulated.body->setWorldTransform(middle);
    simulated.body->setDamping(0.05f, 0.3f);
    simulated.body->setFriction(0.8f);
    // The group is the bit of the object's layer; the 31 keeps the shift within an int.
    bullet.world.addRigidBody(simulated.body.get(), 1 << (object.Layer() & 31),
                              static_cast<int>(Layers::MeetingMask(object.Layer())));
    bullet.bodies.push_back(std::move(simulated));
}

// Pins the body to another at its own object's position, leaving it free to turn. Nothing happens
// if the other is not in Bullet's world, so it has to be added first.
void Join(BulletWorld& bullet, Simulated& simulated, const RigidBody& other) {
    auto found = std::ranges::find(bullet.bodies, &other, &Simulated::owner);
    if (found == bullet.bodies.end()) return;
    btVector3 pivot = ToBullet(simulated.owner->Object().Position());
    // Each body gets the same world point in its own coordinates, so the joint starts without any
    // strain.
    simulated.joint = std::make_unique<btPoint2PointConstraint>(*simulated.body, *found->body,
                                                                simulated.body->getWorldTransform().inverse() * pivot,
                                                                found->body->getWorldTransform().inverse() * pivot);
    // True keeps the two joined bodies from colliding with each other.
    bullet.world.addConstraint(simulated.joint.get(), true);
}

}

void Bodies::Add(RigidBody& body) {
    if (body.isKinematic) return kinematic.push_back(&body);
    BulletWorld& bullet = Bullet();
    Simulate(bullet, body, body.mass);
    if (body.joinedTo) Join(bullet, bullet.bodies.back(), *body.joinedTo);
    Refresh(body);
}

// Looks in both places, so it may be called for a body of either kind, or for one that was not
// added.
void Bodies::Remove(RigidBody& body) {
    std::erase(kinematic, &body);
    BulletWorld& bullet = Bullet();
    auto found = std::ranges::find(bullet.bodies, &body, &Simulated::owner);
    if (found == bullet.bodies.end()) return;
    // A joint refers to two bodies, so those that others have with this one must go as well,
    // before the body does. Those others stay unjoined until they are added again.
    for (Simulated& other : bullet.bodies)
        if (other.joint && (&other.joint->getRigidBodyA() == found->body.get() ||
                            &other.joint->getRigidBodyB() == found->body.get())) {
            bullet.world.removeConstraint(other.joint.get());
            other.joint.reset();
        }
    bullet.world.removeRigidBody(found->body.get());
    bullet.bodies.erase(found);
}

// Passes the velocity fields to Bullet and wakes the body. For a kinematic body or one that is off
// it does nothing; the fields keep their values, and Add uses them later.
void Bodies::Refresh(RigidBody& body) {
    auto& bodies = Bullet().bodies;
    auto found = std::ranges::find(bodies, &body, &Simulated::owner);
    if (found == bodies.end()) return;
    found->body->setLinearVelocity(ToBullet(body.velocity));
    found->body->setAngularVelocity(ToBullet(body.angularVelocity * DegreesToRadians));
    found->body->activate();
}

void Bodies::Step() {
    for (RigidBody* body : kinematic) {
        // A goal counts for one step. Clearing the flag leaves the object alone until the next
        // MoveTo or TurnTo.
        if (std::exchange(body->hasTurnGoal, false)) body->Object().SetRotation(body->turnGoal);
        if (std::exchange(body->hasGoal, false)) body->Object().SetPosition(body->goal);
    }
    BulletWorld& bullet = Bullet();
    if (bullet.bodies.empty()) return;
    UpdateScenery(bullet);
    // Set before each simulation, so a change of usesGravity works from the next step on.
    for (Simulated& simulated : bullet.bodies)
        simulated.body->setGravity({0, simulated.owner->usesGravity ? -Gravity : 0, 0});
    // With 0 substeps Bullet advances by exactly this time in one go, without saving up or
    // interpolating.
    bullet.world.stepSimulation(Time::Step, 0);
    // Parents were added before their children, so each child ends where its own body is.
    for (Simulated& simulated : bullet.bodies) {
        // The reverse of what Simulate did: from the middle of the shape back to the object's
        // origin.
        btTransform place = simulated.body->getWorldTransform() * simulated.toObject;
        btQuaternion turn = place.getRotation();
        simulated.owner->Object().SetPositionAndRotation(FromBullet(place.getOrigin()),
                                                         {turn.x(), turn.y(), turn.z(), turn.w()});
        simulated.owner->velocity = FromBullet(simulated.body->getLinearVelocity());
        simulated.owner->angularVelocity = FromBullet(simulated.body->getAngularVelocity()) * RadiansToDegrees;
    }
}

void RigidBody::OnEnabled() { Bodies::Add(*this); }
void RigidBody::OnDisabled() { Bodies::Remove(*this); }

void RigidBody::SetKinematic(bool kinematic) {
    if (kinematic == isKinematic) return;
    // Add chooses the place by isKinematic, so the body is taken out first, the flag changed and
    // the body put in again.
    if (IsActiveAndEnabled()) Bodies::Remove(*this);
    isKinematic = kinematic;
    velocity = angularVelocity = {};
    if (IsActiveAndEnabled()) Bodies::Add(*this);
}

// Only noted here. Step moves kinematic bodies to it, and a second call before that replaces the
// first.
void RigidBody::MoveTo(Vector3 position) {
    goal = position;
    hasGoal = true;
}

void RigidBody::TurnTo(Quaternion rotation) {
    turnGoal = rotation;
    hasTurnGoal = true;
}

void RigidBody::SetVelocity(Vector3 newVelocity) {
    velocity = newVelocity;
    Bodies::Refresh(*this);
}

void RigidBody::SetAngularVelocity(Vector3 newVelocity) {
    angularVelocity = newVelocity;
    Bodies::Refresh(*this);
}

void RigidBody::Sleep() {
    velocity = angularVelocity = {};
    Bodies::Refresh(*this);
}

void RigidBody::WakeUp() { Bodies::Refresh(*this); }

void RigidBody::AddExplosionForce(float force, Vector3 center, float radius) {
    Vector3 away = Object().Position() - center;
    // Falls off evenly to 0 at the radius: at distance 1 with radius 4 it is 0.75. Without a
    // radius the full force works at any distance.
    float strength = radius > 0 ? 1 - Clamp01(away.Length() / radius) : 1;
    // The force works for one step. With force 100, strength 0.75, a step of 0.02 and mass 2, the
    // velocity grows by 0.75.
    SetVelocity(velocity + away.Normalized() * (force * strength * Time::Step / mass));
}

}
