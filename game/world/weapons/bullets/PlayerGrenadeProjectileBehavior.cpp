/*
 * Runs a thrown grenade from the hand to the blast as one chain of routines. Throw resets the
 * state, opens the floor sign at the final target and starts Live, which awaits a hop or a
 * ballistic flight, then the roll, a pause and the countdown, and at last calls Explode. Each
 * stage begins only when the one before has finished. The blast hurts enemies in its radius
 * without lessening towards the edge, and the object is then switched off until the next Throw.
 */
#include "game/world/weapons/bullets/PlayerGrenadeProjectileBehavior.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/CombatDamageFormula.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PlayerGrenadeProjectileBehavior)

namespace {

constexpr float FloorHeight = GrenadeWarning::FloorHeight;
constexpr float ShortestRoll = 0.15f;

}

float PlayerGrenadeProjectileBehavior::PredictRollDistance(float distance) const {
    // A throw of 6 m is half of the reference range of 12, so the multiplier is 0.6 and the roll
    // 1.5 * 0.6 = 0.9 m.
    return rollDistance *
           Lerp(closeRollMultiplier, farRollMultiplier, distance / std::max(rollDistanceRefRange, 0.01f));
}

void PlayerGrenadeProjectileBehavior::Throw(const Shot& shot) {
    // Routines left from an earlier throw would go on moving the same object and could set off a
    // second blast.
    StopAllRoutines();
    damageOwner = shot.owner;
    damageWeapon = shot.weapon;
    damage = shot.damage;
    angularVelocity = angularVelocityDuo.Random();
    Object().SetActive(true);
    Object().SetPosition(shot.start);
    GetComponent<GrenadeWarning>()->Begin(explosionRadius, shot.target);
    StartRoutine(Live(shot.start, shot.landing.WithY(FloorHeight), shot.target.WithY(FloorHeight)));
}

void PlayerGrenadeProjectileBehavior::Throw(Vector3 start, Vector3 landing, float newDamage) {
    Vector3 way = (landing - start).WithY(0);
    Vector3 roll = way.Normalized() * PredictRollDistance(way.Length());
    Throw({nullptr, nullptr, start, landing, landing + roll, newDamage});
}

Routine PlayerGrenadeProjectileBehavior::Live(Vector3 start, Vector3 landing, Vector3 target) {
    // Measured along the floor to the end of the roll, not to the landing, so a long roll can turn
    // a near landing into a full flight.
    if ((target - start).WithY(0).Length() < closeRangeThreshold) co_await HopOver(start, landing);
    else co_await Fly(start, landing);
    co_await Roll(target);
    co_await Seconds(landingDelay);

    auto* warning = GetComponent<GrenadeWarning>();
    warning->StartFlashing();
    co_await Motion::Play(countdownDuration, [warning](float part) { warning->ShowProgress(part); });
    Explode();
}

// ---- the way ----

Routine PlayerGrenadeProjectileBehavior::HopOver(Vector3 from, Vector3 to) {
    auto hop = [this, from, to](float way) {
        // Speeds up in the first half and slows down in the second: a quarter of the time covers
        // an eighth of the way, three quarters cover seven eighths.
        float eased = way < 0.5f ? 2 * way * way : 1 - (2 - 2 * way) * (2 - 2 * way) / 2;
        // The factor 4 makes the peak equal closeRangeArcHeight, since way * (1 - way) is at most
        // 0.25, at the middle.
        Object().SetPosition(Lerp(from, to, eased) + Vector3::Up * (4 * closeRangeArcHeight * way * (1 - way)));
        Spin(angularVelocity);
    };
    co_await Motion::Play(std::max(closeRangeDuration, 0.05f), hop);
}

// Quickly out of the hand, then as gravity has it.
Routine PlayerGrenadeProjectileBehavior::Fly(Vector3 start, Vector3 landing) {
    // At most three tenths of the way, so that a landing 2 m off gets a burst of 0.6 m instead of
    // 0.8.
    float burstLength = std::min(releaseBurstDistance, 0.3f * (landing - start).WithY(0).Length());
    Vector3 burst = ((landing - start).Normalized() + Vector3::Up * releaseBurstUpOffset).Normalized() * burstLength;
    auto leap = [this, start, burst](float part) {
        Object().SetPosition(start + burst * Motion::EaseOut(part));
        Spin(angularVelocity);
    };
    co_await Motion::Play(releaseBurstTime, leap);
    Vector3 position = start + burst, way = landing - position;
    float radians = angle * DegreesToRadians;
    // From the range of a throw over level ground, speed² = range * gravity / sin(2 * angle). For
    // 10 m at 55 degrees and gravity 25 that is about 16.3 m/s, 9.4 of it forward, and a flight of
    // about 1.07 s.
    float speed = std::sqrt(way.Length() / std::max(std::sin(2 * radians) / gravity, 0.001f));
    float forward = std::cos(radians) * speed, upward = std::sin(radians) * speed;
    float duration = way.Length() / std::max(forward, 0.001f);
    for (float time = 0; time < duration; time += Time::Delta()) {
        position += (Vector3::Up * (upward - gravity * time) + way.Normalized() * forward) * Time::Delta();
        Object().SetPosition(position);
        Spin(angularVelocity);
        co_await NextFrame();
    }
}

// With a bounce, and a small one after it.
Routine PlayerGrenadeProjectileBehavior::Roll(Vector3 end) {
    // Starts from where the flight really ended, as its frame by frame steps need not meet the
    // landing point exactly.
    Vector3 start = Object().Position().WithY(FloorHeight), way = end - start;
    // A way of 0.75 m is half of the longest roll: it takes 0.3 s and bounces half as high. Longer
    // ways than rollDistance count as 1.
    float length = Clamp01(way.Length() / std::max(rollDistance, 0.01f)), duration = std::max(rollTime * length, 0.08f);
    Vector3 spin = Cross(Vector3::Up, way.Normalized()) * 480;
    auto roll = [=, this](float part) {
        constexpr float FirstBounce = 0.4f;
        float left = 1 - part;
        // The first bounce peaks at a fifth of the time, the second at seven tenths with a quarter
        // of the height: 0.8 m and 0.2 m for a full roll.
        float height = part < FirstBounce ? std::sin(part / FirstBounce * Pi)
                                          : std::sin((part - FirstBounce) / (1 - FirstBounce) * Pi) * 0.25f;
        Object().SetPosition(Lerp(start, end, 1 - left * left) + Vector3::Up * (height * bounceHeight * length));
        Spin(spin * left);
    };
    if (way.Length() > ShortestRoll) co_await Motion::Play(duration, roll);
    Object().SetPosition(end);
}

void PlayerGrenadeProjectileBehavior::Spin(Vector3 degreesPerSecond) {
    Object().SetRotation(Quaternion::Euler(degreesPerSecond * Time::Delta()) * Object().Rotation());
}

// ---- the end ----

void PlayerGrenadeProjectileBehavior::Explode() {
    Vector3 place = Object().Position();
    GrenadeWarning::ShowExplosion(place, {.duration = 0.25f, .gain = 10, .roll = 3, .aftershockDecay = 0.35f});
    const WeaponUpgrade* stage = damageWeapon ? damageWeapon->GetCurrentUpgrade() : nullptr;
    for (const Ref<BaseEnemyBehavior>& enemy : GrenadeWarning::EnemiesWithin(place, explosionRadius)) {
        if (!enemy || enemy->IsDead()) continue;
        Vector3 push = (enemy->Object().Position() - place).WithY(0).Normalized();
        // Without an owner or a weapon stage there is nothing to sample from, so the damage given
        // to Throw applies.
        if (!damageOwner || !stage) {
            enemy->TakeDamage(damage, place, push);
            continue;
        }
        // Sampled anew for each enemy, so one blast can miss one and hit another critically.
        DamageSample sample =
            CombatDamageFormula::SamplePlayerOutgoingDamage(damageOwner.Get(), damageWeapon.Get(), stage);
        enemy->TakeDamage(sample.damage, place, push, sample.attackMissed, sample.isCriticalHit,
                          sample.damageRoundedWhole);
    }
    Object().SetActive(false);
}

}
