/*
 * Flies a bomb along an arc, lets it swell on the floor and bursts it. Throw starts the routine
 * Live, which plays both phases in turn and ends in Explode, while the GrenadeWarning on the same
 * object shows one progress across both. Explode switches the object off and doesn't destroy it,
 * so a new throw has to reset what the last one left behind.
 */
#include "game/world/enemies/bosses/BossBombBehaviour.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossBombBehaviour)

void BossBombBehaviour::Throw(Vector3 start, Vector3 end, float newDamage) {
    damage = newDamage;
    // A routine left from an earlier throw would go on moving the same bomb.
    StopAllRoutines();
    GetComponent<GrenadeWarning>()->Begin(radius, end);
    StartRoutine(Live(start, end.WithY(GrenadeWarning::FloorHeight)));
}

Routine BossBombBehaviour::Live(Vector3 start, Vector3 end) {
    constexpr float Spin = 200, size = 1.6f, Swelling = 0.6f;
    auto* warning = GetComponent<GrenadeWarning>();
    float whole = flightDuration + explosionDuration;
    bomb->SetLocalScale(size);
    auto fly = [=, this](float part) {
        // Highest halfway: 4 * 3.5 * 0.5 * 0.5 = 3.5 above the straight line, and nothing at both
        // ends.
        Object().SetPosition(Lerp(start, end, part) + Vector3::Up * (4 * flightHeight * part * (1 - part)));
        Object().SetLocalRotation(Object().LocalRotation() *
                                  Quaternion::AngleAxis(Spin * Time::Delta(), Vector3::Right));
        // With 0.9 and 0.8 seconds the flight fills 0.9 / 1.7, about 53 percent; the swelling goes
        // on from there.
        warning->ShowProgress(part * flightDuration / whole);
    };
    co_await Motion::Play(flightDuration, fly);
    Object().SetPositionAndRotation(end, Quaternion::Identity);
    ParticlesController::PlayParticle("Boss Bomb Hit").SetPosition(end);
    warning->StartFlashing();
    auto swell = [=, this](float part) {
        // The cube makes it grow late: 1.6 becomes 1.72 at half time and 2.56 at the end.
        bomb->SetLocalScale(size * (1 + Swelling * part * part * part));
        warning->ShowProgress((flightDuration + part * explosionDuration) / whole);
    };
    co_await Motion::Play(explosionDuration, swell);
    Explode();
}

void BossBombBehaviour::Explode() {
    Vector3 place = Object().Position();
    GrenadeWarning::ShowExplosion(place, {.duration = 0.25f, .gain = 12, .roll = 3, .aftershockDecay = 0.5f});
    if (GrenadeWarning::ReachesHero(place, radius)) CharacterBehaviour::GetBehaviour()->TakeDamage(damage);
    Object().SetActive(false);
}

}
