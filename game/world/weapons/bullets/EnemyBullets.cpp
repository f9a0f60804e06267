/*
 * Moves the shots of enemies and settles what they hit. A plain shot flies along its forward
 * direction and counts its way; the sniper's goes from point to point of a given list and ends at
 * the last one. Both end through SelfDestroy, which only switches the object off, so a shot can be
 * used again and Init has to reset whatever the last flight left behind.
 */
#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/bullets/BossSniperBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EnemyBulletBehavior)
ENGINE_COMPONENT(BossSniperBulletBehavior)

// ---- the plain shot ----

void EnemyBulletBehavior::Init(float newDamage, float newSpeed, float newSelfDestroyDistance) {
    damage = newDamage;
    speed = newSpeed;
    selfDestroyDistance = newSelfDestroyDistance;
    distanceTraveled = 0;
    Object().SetActive(true);
    // The shot has been moved to its new muzzle by now; an uncleared trail would draw a streak
    // from where it last ended.
    if (auto* trail = GetComponentInChildren<TrailRenderer>()) trail->Clear();
}

void EnemyBulletBehavior::OnPhysicsStep() {
    float step = speed * Time::Step;
    Object().SetPosition(Object().Position() + Object().Forward() * step);
    if (selfDestroyDistance == Endless) return;
    // At speed 8 and a distance of 30 the shot lasts about 3.75 seconds.
    distanceTraveled += step;
    if (distanceTraveled >= selfDestroyDistance) SelfDestroy();
}

void EnemyBulletBehavior::OnTriggerEntered(Collider& other) {
    if (other.GetComponent<CharacterBehaviour>()) {
        if (HurtHero(other)) PlayEffect("Shotgun Hit");
    } else if (other.Object().Layer() == Layers::Number("Obstacle")) {
        SelfDestroy();
        // The object is switched off by now but keeps its position, so the effect still appears at
        // the wall.
        PlayEffect("Shotgun Wall Hit");
    }
}

bool EnemyBulletBehavior::HurtHero(const Collider& other) {
    auto* hero = other.GetComponent<CharacterBehaviour>();
    if (!hero) return false;
    bool isHurt = hero->TakeDamage(damage);
    SelfDestroy();
    return isHurt;
}

void EnemyBulletBehavior::SelfDestroy() {
    distanceTraveled = 0;
    Object().SetActive(false);
}

void EnemyBulletBehavior::PlayEffect(std::string_view name) const {
    ParticlesController::PlayParticle(name).SetPosition(Object().Position());
}

// ---- the owl's ----

void BossSniperBulletBehavior::InitBullet(float newDamage, float newSpeed, float newSelfDestroyDistance,
                                          std::vector<Vector3> newHitPoints) {
    Init(newDamage, newSpeed, newSelfDestroyDistance);
    hitPoints = std::move(newHitPoints);
    nextHitPointId = 0;
}

void BossSniperBulletBehavior::OnPhysicsStep() {
    // Keeps the index below within the list; with an empty list the shot stays where it is.
    if (nextHitPointId >= hitPoints.size()) return;
    Vector3 point = hitPoints[nextHitPointId], position = Object().Position();
    float step = speed * Time::Step;
    // Stops exactly on the point instead of flying past it. With a step of 0.16 and 0.1 left, the
    // other 0.06 is dropped.
    if (step > Distance(position, point)) return Arrive(point);
    Object().SetPosition(position + (point - position).Normalized() * step);
}

void BossSniperBulletBehavior::Arrive(Vector3 point) {
    Object().SetPosition(point);
    PlayEffect("Minigun Wall Hit");
    if (++nextHitPointId == hitPoints.size()) return SelfDestroy();
    Vector3 way = hitPoints[nextHitPointId] - point;
    // Points that all but coincide give no usable direction, so the old one stays.
    if (way.Length() > 0.01f) Object().SetForward(way);
}

// Walls are where its way turns.
void BossSniperBulletBehavior::OnTriggerEntered(Collider& other) { HurtHero(other); }

}
