#include "game/world/weapons/bullets/GrenadeBehavior.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GrenadeBehavior)

void GrenadeBehavior::Throw(Vector3 startPosition, Vector3 targetPosition, float newDamage) {
    StopAllRoutines();
    damage = newDamage;
    Object().SetActive(true);
    Object().SetPosition(startPosition);
    GetComponent<GrenadeWarning>()->Begin(explosionRadius, targetPosition);
    StartRoutine(Live(startPosition, targetPosition.WithY(GrenadeWarning::FloorHeight)));
}

Routine GrenadeBehavior::Live(Vector3 start, Vector3 target) {
    Vector3 way = target - start;
    float radians = angle * DegreesToRadians;
    float speed = std::sqrt(way.Length() / (std::sin(2 * radians) / gravity));
    float forward = std::cos(radians) * speed;
    // Dropped at its own feet it has no way to fly.
    float flightTime = way.Length() > 0.001f ? way.Length() / forward : 0;

    float total = flightTime + rollTime + landingDelay;
    elapsed = 0;
    countdownStart = total * Clamp01(countdownStartRatio);
    countdownLength = std::max(total - countdownStart, 0.001f);

    co_await Fly(way.Normalized(), forward, std::sin(radians) * speed, flightTime);
    Object().SetPosition(target);
    co_await Roll(way.WithY(0).Normalized(), forward);
    GetComponent<GrenadeWarning>()->StartFlashing();
    for (float time = 0; time < landingDelay; time += Time::Delta()) {
        Advance();
        co_await NextFrame();
    }
    Explode();
}

Routine GrenadeBehavior::Fly(Vector3 way, float forward, float upward, float duration) {
    Vector3 spin = angularVelocityDuo.Random();
    for (float time = 0; time < duration; time += Time::Delta()) {
        Vector3 velocity = Vector3::Up * (upward - gravity * time) + way * forward;
        Object().SetPosition(Object().Position() + velocity * Time::Delta());
        Object().SetRotation(Quaternion::Euler(spin * Time::Delta()) * Object().Rotation());
        Advance();
        co_await NextFrame();
    }
}

Routine GrenadeBehavior::Roll(Vector3 direction, float flightSpeed) {
    constexpr float Fall = 18, Ground = GrenadeWarning::FloorHeight;
    float along = flightSpeed * 0.6f, upward = bounceHeight * 6, first = std::max(along, 0.1f);
    for (float time = 0; time < rollTime; time += Time::Delta()) {
        upward -= Fall * Time::Delta();
        Vector3 position = Object().Position() + (direction * along + Vector3::Up * upward) * Time::Delta();
        if (position.y <= Ground) {
            position.y = Ground;
            bool isBouncing = upward < -0.3f;
            upward = isBouncing ? upward * -0.45f : 0;
            along *= isBouncing ? 0.835f : 1 - 0.55f * 3 * Time::Delta();
        }
        Vector3 spin = Cross(Vector3::Up, direction) * (480 * std::max(along / first, 0.05f));
        Object().SetPosition(position);
        GetComponent<GrenadeWarning>()->MoveTo(position);
        Object().SetRotation(Quaternion::Euler(spin * Time::Delta()) * Object().Rotation());
        Advance();
        if (elapsed >= countdownStart) GetComponent<GrenadeWarning>()->StartFlashing();
        co_await NextFrame();
    }
    Object().SetPosition(Object().Position().WithY(Ground));
}

void GrenadeBehavior::Advance() {
    elapsed += Time::Delta();
    if (elapsed >= countdownStart)
        GetComponent<GrenadeWarning>()->ShowProgress((elapsed - countdownStart) / countdownLength);
}

void GrenadeBehavior::Explode() {
    Vector3 place = Object().Position();
    GrenadeWarning::ShowExplosion(place, {.duration = 0.3f, .gain = 12, .roll = 4, .aftershockDecay = 0.5f});
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    if (hero && Distance(hero->Position(), place) <= explosionRadius) hero->TakeDamage(damage);
    for (const Ref<BaseEnemyBehavior>& enemy : GrenadeWarning::EnemiesWithin(place, explosionRadius))
        if (enemy && !enemy->IsDead())
            enemy->TakeDamage(damage, place, (enemy->Object().Position() - place).WithY(0).Normalized());
    Object().SetActive(false);
}

}
