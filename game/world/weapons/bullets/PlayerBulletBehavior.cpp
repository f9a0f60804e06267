/*
 * Moves a shot forward in physics steps and decides what it meets, by an overlap test at its
 * start, a ray ahead of each step, and trigger contacts. The last two go through Meet, which tells
 * enemies from cover; a hit on an enemy from any of the three ends in HitEnemy, which deals the
 * damage before the derived class reacts. Being switched off is the end of a shot, so Init has to
 * renew its state for the next use.
 */
#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

#include <array>

#include "engine/core/Time.h"
#include "game/services/ParticlesController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/ShotTargets.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float DefaultSpeed = 15;
constexpr float LookAhead = 0.3f;  // metres beyond the next step

}

void PlayerBulletBehavior::OnCreated() {
    body = GetComponent<RigidBody>();
    collider = GetComponent<Collider>();
    for (TrailRenderer* trail : GetComponentsInChildren<TrailRenderer>(Include::Inactive)) trails.push_back(trail);
}

void PlayerBulletBehavior::Init(const DamageSample& newSample, float newSpeed, BaseEnemyBehavior* target,
                                float autoDisableTime, bool newAutoDisableOnHit) {
    sample = newSample;
    speed = newSpeed > 0 ? newSpeed : DefaultSpeed;
    currentTarget = target;
    timeLeft = autoDisableTime;
    autoDisableOnHit = newAutoDisableOnHit;
    // The shot was moved here from where it last ended, and old trail points would draw a streak
    // between the two. The overlap test comes last because it may deal damage and switch the shot
    // off.
    ClearTrails();
    MeetWhatItStartsIn();
}

// An enemy comes first, also for a gun that is held through a wall.
void PlayerBulletBehavior::MeetWhatItStartsIn() {
    Vector3 half = collider ? collider->WorldBounds().extents : Vector3{};
    float reach = std::max({half.x, half.y, half.z});
    // A body without size counts as 0.12 m; one with half a metre to its side is cut to 0.35.
    reach = Clamp(reach > 0.001f ? reach : 0.12f, 0.05f, 0.35f);
    std::array<Collider*, 32> found{};
    int count = Physics::OverlapSphere(Object().Position(), reach, found, ShotTargets::Layers());
    bool isInCover = false;
    for (Collider* other : std::span(found).first(static_cast<std::size_t>(count))) {
        if (BaseEnemyBehavior* enemy = ShotTargets::LivingEnemy(*other)) return HitEnemy(*enemy, Object().Position());
        isInCover = isInCover || !ShotTargets::IsEnemy(other->Object());
    }
    if (isInCover) OnObstacleHitted();
}

void PlayerBulletBehavior::OnPhysicsStep() {
    if (timeLeft > 0 && (timeLeft -= Time::Step) <= 0) return Disable();
    Fly();
}

void PlayerBulletBehavior::Fly() {
    if (speed <= 0) return;
    float step = speed * Time::Step;
    Vector3 position = Object().Position(), forward = Object().Forward();
    // At 15 m/s and a step of 0.02 s the ray is 0.3 + 0.3 = 0.6 m long. After a hit the shot does
    // not move in this step, even if it lives on.
    if (auto hit = FindHit(position, forward, step + LookAhead)) return Meet(*hit->collider, hit->point);
    if (body) body->MoveTo(position + forward * step);
    else Object().SetPosition(position + forward * step);
}

std::optional<RayHit> PlayerBulletBehavior::FindHit(Vector3 position, Vector3 forward, float length) const {
    for (const RayHit& hit : Physics::RaycastAll(position, forward, length, ShotTargets::Layers())) {
        const BaseEnemyBehavior* enemy = ShotTargets::LivingEnemy(*hit.collider);
        if (!enemy || !PassesThrough(*enemy)) return hit;
    }
    return std::nullopt;
}

void PlayerBulletBehavior::OnTriggerEntered(Collider& other) { Meet(other, Object().Position()); }

void PlayerBulletBehavior::Meet(Collider& other, Vector3 point) {
    BaseEnemyBehavior* enemy = ShotTargets::LivingEnemy(other);
    if (!enemy) OnObstacleHitted();
    else if (!PassesThrough(*enemy)) HitEnemy(*enemy, point);
}

void PlayerBulletBehavior::HitEnemy(BaseEnemyBehavior& enemy, Vector3 point) {
    // Stops the clock, so a shot that survives its hit no longer runs out of time.
    timeLeft = 0;
    // Held as a Ref because the damage may remove the enemy; OnEnemyHitted must be ready for null.
    Ref<BaseEnemyBehavior> hit = &enemy;
    enemy.TakeDamage(sample.damage, point, Object().Forward(), sample.attackMissed, sample.isCriticalHit,
                     sample.damageRoundedWhole);
    // A miss ends the shot whatever autoDisableOnHit says, and the derived class does not hear of
    // it.
    if (sample.attackMissed) return Disable();
    if (autoDisableOnHit) Disable();
    OnEnemyHitted(hit.Get());
}

void PlayerBulletBehavior::OnObstacleHitted() { Disable(); }

void PlayerBulletBehavior::Disable() { Object().SetActive(false); }

void PlayerBulletBehavior::ClearTrails() {
    for (const Ref<TrailRenderer>& trail : trails)
        if (trail) trail->Clear();
}

void PlayerBulletBehavior::PlayEffect(std::string_view name) const {
    ParticlesController::PlayParticle(name).SetPosition(Object().Position());
}

}
