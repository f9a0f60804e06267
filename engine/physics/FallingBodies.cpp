/*
 * Lets bodies fall, collide and hang on one another in a shared Bullet world. Step takes the
 * bodies that should fall, creates what is new, renews the solid pieces around them, applies moves
 * and pushes from outside, simulates once and writes the results to the objects. The falling
 * bodies are sorted by their depth in the tree of objects, because placing a parent also moves its
 * children. Owners are kept as plain pointers, so a body must be given to Forget before it is
 * destroyed; leaving it out of the list does not remove it.
 */
#include "engine/physics/FallingBodies.h"

#include <BulletDynamics/ConstraintSolver/btGeneric6DofSpring2Constraint.h>
#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <memory>
#include <unordered_map>

#include "engine/core/Time.h"
#include "engine/physics/BulletMath.h"
#include "engine/physics/ShapeStore.h"
#include "engine/physics/TriangleTree.h"
#include "engine/scene/Layers.h"

namespace Engine {

namespace {

constexpr float Gravity = 9.81f;

struct FallingBody {
    RigidBody* owner = nullptr;
    Collider* form = nullptr;  // none: it meets nothing
    int depth = 0;             // in the tree of objects
    std::shared_ptr<btCollisionShape> shape;
    std::unique_ptr<btRigidBody> body;
    btTransform toObject;  // from the middle of the form
    std::unique_ptr<btTypedConstraint> joint;
    RigidBody* joinedTo = nullptr;
    // Where the simulation has put the object. If it is elsewhere, somebody has moved it.
    Vector3 position;
    Quaternion rotation;
};

// A collider that stands still in Bullet's world. It is rebuilt when the version of its entry in
// the store differs from the one kept here.
struct SolidPiece {
    std::int64_t version = -1;
    bool isThere = false;
    std::shared_ptr<btCollisionShape> shape;
    std::unique_ptr<btCollisionObject> object;
};

btDefaultCollisionConstructionInfo SmallPools() {
    btDefaultCollisionConstructionInfo info;
    // Bullet allocates these pools when the configuration is made. Its default of 4096 entries
    // each would take far more memory.
    info.m_defaultMaxPersistentManifoldPoolSize = info.m_defaultMaxCollisionAlgorithmPoolSize = 512;
    return info;
}

struct BulletWorld {
    // What lies in the world outlives it.
    std::vector<std::unique_ptr<FallingBody>> falling;  // parents before their children
    std::unordered_map<const Collider*, SolidPiece> solids;
    btDefaultCollisionConfiguration configuration{SmallPools()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};

    FallingBody* Find(const RigidBody& owner) {
        auto found = std::ranges::find(falling, &owner, [](const auto& body) { return body->owner; });
        return found == falling.end() ? nullptr : found->get();
    }
};

BulletWorld& Bullet() {
    static BulletWorld bullet;
    return bullet;
}

std::shared_ptr<btCollisionShape> MakeBulletShape(const PhysicsShape& shape) {
    // Shares ownership of the triangles while pointing at the Bullet shape they hand out, so they
    // live as long as this shape is in use.
    if (shape.triangles) return {shape.triangles, &shape.triangles->ForBullet()};
    if (shape.half == Vector3::Zero) return std::make_shared<btSphereShape>(shape.radius);
    if (shape.radius > 0) return std::make_shared<btCapsuleShape>(shape.radius, shape.half.y * 2);
    return std::make_shared<btBoxShape>(ToBullet(shape.half));
}

// ---- what they fall onto ----

void UpdateSolids(BulletWorld& bullet) {
    // The layers that at least one falling body can meet. Colliders on other layers are not put
    // into the world at all.
    std::uint32_t meeting = 0;
    for (const auto& body : bullet.falling) meeting |= Layers::MeetingMask(body->owner->Object().Layer());
    // Mark and sweep: the loop below marks again what is still needed, and the end removes the
    // rest.
    for (auto& [collider, piece] : bullet.solids) piece.isThere = false;

    for (int layer = 0; layer < 32; ++layer) {
        if (!(meeting >> layer & 1)) continue;
        for (const ShapeStore::Entry& entry : ShapeStore::OnLayer(layer)) {
            // The form of a falling body is in the world as that body. A solid piece in the same
            // place would push it away.
            bool isFalling = std::ranges::find(bullet.falling, entry.collider,
                                               [](const auto& body) { return body->form; }) != bullet.falling.end();
            if (entry.isTrigger || entry.shape.IsNothing() || isFalling) continue;
            SolidPiece& piece = bullet.solids[entry.collider];
            piece.isThere = true;
            if (piece.version == entry.version) continue;
            // The world has a plain pointer to the old object, so it is taken out before its
            // replacement destroys it.
            if (piece.object) bullet.world.removeCollisionObject(piece.object.get());
            piece.version = entry.version;
            piece.shape = MakeBulletShape(entry.shape);
            piece.object = std::make_unique<btCollisionObject>();
            piece.object->setCollisionShape(piece.shape.get());
            // Triangles are used as they stand, without a place of their own; the other shapes are
            // built around the origin and need one.
            piece.object->setWorldTransform(entry.shape.triangles ? btTransform::getIdentity() : PlaceOf(entry.shape));
            bullet.world.addCollisionObject(piece.object.get(), 1 << layer,
                                            static_cast<int>(Layers::MeetingMask(layer)));
        }
    }
    // Also catches colliders that have been switched off, made triggers or started to fall.
    std::erase_if(bullet.solids, [&bullet](const auto& entry) {
        if (entry.second.isThere) return false;
        bullet.world.removeCollisionObject(entry.second.object.get());
        return true;
    });
}

// ---- who falls ----

Collider* FormOf(const RigidBody& body) {
    for (const auto& component : body.Object().Components())
        if (auto* collider = dynamic_cast<Collider*>(component.get()))
            if (!collider->IsTrigger() && collider->IsActiveAndEnabled()) return collider;
    return nullptr;
}

int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) ++depth;
    return depth;
}

// Gives a small ball if there is no form, and the box around the form if it is made of triangles.
PhysicsShape ShapeOf(const SceneObject& object, const Collider* form) {
    PhysicsShape shape{.center = object.Position(), .radius = 0.1f};
    if (form) shape = ShapeStore::ShapeOf(*form);
    if (!shape.triangles) return shape;
    Bounds bounds = shape.WorldBounds();  // Bullet lets no open surface fall
    return {.center = bounds.center, .half = bounds.extents};
}

void StartFalling(BulletWorld& bullet, RigidBody& owner, Collider* form, float mass) {
    const SceneObject& object = owner.Object();
    auto falling = std::make_unique<FallingBody>();
    falling->owner = &owner;
    falling->form = form;
    falling->depth = DepthOf(object);
    falling->position = object.Position();
    falling->rotation = object.Rotation();

    PhysicsShape shape = ShapeOf(object, form);
    falling->shape = MakeBulletShape(shape);
    btTransform middle = PlaceOf(shape);
    // Leads from the middle of the form to the object's origin. Step uses it to place the object,
    // and FollowObject its inverse to place the body.
    falling->toObject = middle.inverse() * ToBullet(object.Position(), object.Rotation());
    btVector3 inertia;
    falling->shape->calculateLocalInertia(mass, inertia);
    falling->body = std::make_unique<btRigidBody>(mass, nullptr, falling->shape.get(), inertia);
    falling->body->setWorldTransform(middle);
    falling->body->setDamping(0.05f, 0.5f);
    falling->body->setFriction(0.8f);
    // An explosion must not throw small bones through the floor.
    Vector3 half = shape.half + Vector3::One * shape.radius;
    // A capsule of radius 0.1 with half.y 0.3 has half sizes 0.1, 0.4 and 0.1, so the thinnest is
    // 0.1. When it moves farther than that in a step, Bullet sweeps a ball of 0.05 along its path
    // and so finds walls it would have jumped over.
    float thinnest = std::min({half.x, half.y, half.z});
    falling->body->setCcdMotionThreshold(thinnest);
    falling->body->setCcdSweptSphereRadius(thinnest / 2);

    // With a mask of 0, a body without a form collides with nothing.
    bullet.world.addRigidBody(falling->body.get(), 1 << (object.Layer() & 31),
                              form ? static_cast<int>(Layers::MeetingMask(object.Layer())) : 0);
    // Goes behind the bodies of equal depth: into depths 0, 1, 1, 3 a new 1 is put just before the
    // 3. This keeps parents ahead of their children.
    auto place =
        std::ranges::upper_bound(bullet.falling, falling->depth, {}, [](const auto& body) { return body->depth; });
    bullet.falling.insert(place, std::move(falling));
}

void Join(BulletWorld& bullet, FallingBody& falling, const FallingBody& other, float bend) {
    const SceneObject& object = falling.owner->Object();
    // The joint sits at the object's origin. Its frame is the same in both bodies, so the pose at
    // this moment is the zero from which bending is measured.
    btTransform place = ToBullet(object.Position(), object.Rotation());
    auto joint = std::make_unique<btGeneric6DofSpring2Constraint>(*falling.body, *other.body,
                                                                  falling.body->getWorldTransform().inverse() * place,
                                                                  other.body->getWorldTransform().inverse() * place);
    // The same limit about all three axes, to either side: a bend of 30 allows about 0.52 radians
    // each way.
    btVector3 most = ToBullet(Vector3::One * (bend * DegreesToRadians));
    // Lower and upper limits that are equal lock the shift, so the bodies turn about the joint but
    // do not come apart.
    joint->setLinearLowerLimit({0, 0, 0});
    joint->setLinearUpperLimit({0, 0, 0});
    joint->setAngularLowerLimit(-most);
    joint->setAngularUpperLimit(most);
    bullet.world.addConstraint(joint.get(), true);
    falling.joint = std::move(joint);
    // Forget needs it to find the joints that others have with a body.
    falling.joinedTo = other.owner;
}

void Push(FallingBody& falling, Vector3 velocity, Vector3 angularVelocity) {
    falling.body->setLinearVelocity(ToBullet(velocity));
    falling.body->setAngularVelocity(ToBullet(angularVelocity * DegreesToRadians));
    falling.body->activate(true);
}

void FollowObject(FallingBody& falling) {
    const SceneObject& object = falling.owner->Object();
    // An exact comparison works because Step stored what the object itself returned. If nobody has
    // moved it, the simulation goes on undisturbed.
    if (object.Position() == falling.position && object.Rotation() == falling.rotation) return;
    // Undoes toObject to get the middle of the form. The body keeps its velocity.
    falling.body->setWorldTransform(ToBullet(object.Position(), object.Rotation()) * falling.toObject.inverse());
    falling.body->activate(true);
}

}

void FallingBodies::Forget(RigidBody& body) {
    BulletWorld& bullet = Bullet();
    auto found = std::ranges::find(bullet.falling, &body, [](const auto& falling) { return falling->owner; });
    if (found == bullet.falling.end()) return;
    for (const auto& other : bullet.falling) {
        // Both the body's own joint and those of others joined to it must go before the body,
        // since Bullet's joints refer to both ends. Step joins the others again if the body comes
        // back.
        if (!other->joint || (other->owner != &body && other->joinedTo != &body)) continue;
        bullet.world.removeConstraint(other->joint.get());
        other->joint.reset();
    }
    bullet.world.removeRigidBody((*found)->body.get());
    bullet.falling.erase(found);
}

void FallingBodies::Sleep(RigidBody& body) {
    FallingBody* falling = Bullet().Find(body);
    if (!falling) return;
    falling->body->clearForces();
    // Push also wakes the body, so the state is set to sleeping after it, not before.
    Push(*falling, {}, {});
    falling->body->forceActivationState(ISLAND_SLEEPING);
}

void FallingBodies::Step(const std::vector<RigidBody*>& bodies) {
    BulletWorld& bullet = Bullet();
    for (RigidBody* body : bodies) {
        Collider* form = FormOf(*body);
        FallingBody* falling = bullet.Find(*body);
        // A body whose form has changed, for instance because its collider was switched off, is
        // taken out and built anew.
        if (falling && falling->form == form) continue;
        if (falling) Forget(*body);
        StartFalling(bullet, *body, form, body->mass);
        // The new Bullet body is at rest; this makes the loop below hand it the owner's
        // velocities.
        body->isDisturbed = true;
    }
    // Has to follow the loop above, as it leaves out the forms of the bodies that fall.
    UpdateSolids(bullet);
    for (const auto& falling : bullet.falling) {
        RigidBody& body = *falling->owner;
        // Before Join, which measures the joint from where the body is now.
        FollowObject(*falling);
        // Tried in each step until the other body is in the world too, so the order in which they
        // start does not matter.
        if (FallingBody* other = body.joinedTo && !falling->joint ? bullet.Find(*body.joinedTo) : nullptr)
            Join(bullet, *falling, *other, body.bend);
        if (std::exchange(body.isDisturbed, false)) Push(*falling, body.velocity, body.angularVelocity);
        falling->body->setGravity({0, body.usesGravity ? -Gravity : 0, 0});
    }
    // With 0 substeps Bullet makes a single step of exactly this length.
    bullet.world.stepSimulation(Time::Step, 0);

    for (const auto& falling : bullet.falling) {
        // Objects of sleeping bodies are not written, and their owners keep the velocities they
        // have.
        if (!falling->body->isActive()) continue;
        btTransform place = falling->body->getWorldTransform() * falling->toObject;
        falling->owner->Object().SetPositionAndRotation(FromBullet(place.getOrigin()), FromBullet(place.getRotation()));
        falling->owner->velocity = FromBullet(falling->body->getLinearVelocity());
        falling->owner->angularVelocity = FromBullet(falling->body->getAngularVelocity()) * RadiansToDegrees;
    }
    // Their children were moved along and have moved back.
    for (const auto& falling : bullet.falling) {
        // Read back from the object instead of from Bullet, since going through the parent's place
        // may change the last digits, and FollowObject would take that for a move.
        falling->position = falling->owner->Object().Position();
        falling->rotation = falling->owner->Object().Rotation();
    }
}

}
