/*
 * Works out the camera's place once a frame while it is active and has a target. Follow eases a
 * smoothed point towards the target plus offset and lean, and OnAfterFrame adds the shake to the
 * result, not to the smoothed point, so a shake leaves the following undisturbed. Knock and
 * Explode are routines that write the shake over many frames, and BeginShake stops the running one
 * before it starts another. Clearing followInitialized makes the next Follow jump to its goal.
 */
#include "game/world/character/camera/VirtualCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Noise.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(VirtualCamera)

namespace {

constexpr float LowestFollowSpeed = 0.5f;

// Strong at once and fading ever more slowly, without a jump in the first frames.
float Envelope(float elapsed, float duration, float attack) {
    float left = std::max(1 - elapsed / duration, 0.0f);
    // Halfway through, 0.5 * 0.5 leaves a quarter of the strength. The second factor lifts it from
    // 0 to full while elapsed is below attack.
    return left * left * std::min(elapsed / attack, 1.0f);
}

// A blow moves the picture by its gain times the length of a frame: of a usual one, on every phone.
float UsualFrame() { return Time::UsualFrame * Time::Scale(); }

}

void VirtualCamera::Activate() {
    isActive = true;
    // Follow rests while the camera is off, so the smoothed point is out of date and the view
    // would glide in from there.
    SnapToTarget();
}

void VirtualCamera::SetTarget(SceneObject* newTarget) {
    // Compared before the assignment: setting the same target again keeps the smooth motion.
    if (target != newTarget) SnapToTarget();
    target = newTarget;
}

void VirtualCamera::SetFallbackFollowSpeedWhenMoving(float speed) {
    fallbackFollowSpeedWhenMoving = std::max(speed, LowestFollowSpeed);
}

void VirtualCamera::OnAfterFrame() {
    if (!target || !isActive) return;
    Follow();
    cameraData.Position = smoothedFollowPosition + shakeOffset;
    // The roll stands on the right, so it turns about the camera's own line of sight, whatever
    // simpleRotation says.
    cameraData.Rotation =
        Quaternion::Euler(cameraData.simpleRotation) * Quaternion::AngleAxis(shakeRoll, Vector3::Forward);
}

void VirtualCamera::Follow() {
    constexpr float LeaningSpeed = 2;
    Vector3 place = target->Position(), wantedLean = TowardsBoss();
    // During a blend this holds in each frame, so the view sits exactly at its goal and the
    // smoothing below adds nothing.
    bool isNew = !followInitialized || isBlending;
    // Eased on its own, so that the view doesn't jump when a boss dies or crosses the range.
    lean = isNew ? wantedLean : lean + (wantedLean - lean) * Motion::PartOfWay(LeaningSpeed, Time::Delta());
    Vector3 ideal = place + cameraData.followOffset + lean;
    if (isNew) {
        followInitialized = true;
        smoothedFollowPosition = ideal;
        lastTargetPosition = place;
        lastTargetMoveTime = Time::Now();
    }
    if (Distance(place, lastTargetPosition) > playerMoveThreshold) lastTargetMoveTime = Time::Now();
    lastTargetPosition = place;

    // The delay keeps the moving speed through a frame or two of standing still; otherwise the
    // speed would flicker between the two.
    bool hasStopped = Time::Now() - lastTargetMoveTime > stoppedDelay;
    float speed = hasStopped ? followSpeedWhenStopped : FollowSpeed();
    smoothedFollowPosition += (ideal - smoothedFollowPosition) * Motion::PartOfWay(speed, Time::Delta());
}

// Bosses are large and a phone is narrow: beside or behind the hero they would be cut off.
Vector3 VirtualCamera::TowardsBoss() const {
    constexpr float Farthest = 11, Part = 0.45f, MostAside = 2.4f, MostBehind = 2.5f;
    // A target that isn't the hero, such as that of the preview, gets no lean.
    if (!target->GetComponent<CharacterBehaviour>()) return {};
    for (const BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
        Vector3 way = enemy->Position() - target->Position();
        if (enemy->Tier() != EnemyTier::Boss || way.Length() > Farthest) continue;
        // The first boss in range decides. One 4 metres to the right and 8 ahead gives 1.8 aside
        // and 0 in depth; one 6 behind gives -2.7, held at -2.5.
        return {std::clamp(way.x * Part, -MostAside, MostAside), 0, std::clamp(way.z * Part, -MostBehind, 0.0f)};
    }
    return {};
}

float VirtualCamera::FollowSpeed() const {
    auto* hero = target->GetComponent<CharacterBehaviour>();
    const MovementSettings* settings = hero ? hero->ActiveMovementSettings() : nullptr;
    // With a MoveSpeed of 6 and an offset of 2 this is 4. The floor keeps a slow hero from
    // bringing it to zero or below, where the camera would no longer catch up.
    return settings ? std::max(settings->MoveSpeed - followSpeedOffset, LowestFollowSpeed)
                    : fallbackFollowSpeedWhenMoving;
}

void VirtualCamera::Shake(float, float fadeOutTime, float duration, float gain) {
    // Both times make up one single fade: 0.05 and 0.3 give 0.35 seconds.
    BeginShake(Knock(fadeOutTime + duration, gain));
}

void VirtualCamera::ShakeExplosion(float mainDuration, float positionGain, float rollIntensity, int aftershockWaves,
                                   float aftershockDecay) {
    BeginShake(Explode(mainDuration, positionGain, rollIntensity, aftershockWaves, aftershockDecay));
}

void VirtualCamera::BeginShake(Routine routine) {
    shake.Stop();
    // Knock doesn't write the roll until its end, so the tilt of an interrupted Explode would stay
    // for that long.
    shakeRoll = 0;
    if (Object().IsActive()) shake = StartRoutine(std::move(routine));
}

void VirtualCamera::EndShake() {
    shakeOffset = Vector3::Zero;
    shakeRoll = 0;
}

Routine VirtualCamera::Knock(float total, float gain) {
    Vector3 direction = Random::OnUnitSphere();
    co_await Motion::Play(total, [this, direction, gain](float part) {
        shakeOffset = direction * ((1 - part) * (1 - part) * gain * UsualFrame());
    });
    EndShake();
}

Routine VirtualCamera::Explode(float mainDuration, float positionGain, float rollIntensity, int aftershockWaves,
                               float aftershockDecay) {
    Vector3 base = Random::OnUnitSphere();
    // Makes each explosion differ. The numbers added to it below read the noise at separate
    // places, so sideways, forward, force and roll don't move in step.
    float seed = Random::Range(0.0f, 100.0f);
    for (float elapsed = 0; elapsed < mainDuration;) {
        elapsed += Time::Delta();
        float strength = Envelope(elapsed, mainDuration, 0.025f);
        float sideways = Noise(seed + 50, elapsed * 40) - 0.5f;
        float forward = Noise(seed + 80, elapsed * 37) - 0.5f;
        float straight = 1 - 0.2f * (std::abs(sideways) + std::abs(forward));
        Vector3 direction = (base * straight + Vector3{sideways * 0.35f, 0, forward * 0.35f}).Normalized();
        float force = (Noise(seed, elapsed * 35) - 0.5f) * 0.16f + 0.92f;
        shakeOffset = direction * (UsualFrame() * force * strength * positionGain);
        shakeRoll = strength * rollIntensity * (Noise(seed + 100, elapsed * 30) - 0.5f) * 2;
        co_await NextFrame();
    }
    constexpr float Pause = 0.11f, WaveDuration = 0.07f;
    for (int wave = 0; wave < aftershockWaves; ++wave) {
        // The loop before ended with elapsed at or past its duration, where Envelope gives 0, so
        // the view is still during the pause.
        co_await Seconds(Pause);
        // Even the first wave is weakened: a decay of 0.5 gives 0.5, then 0.25.
        float scale = std::pow(aftershockDecay, static_cast<float>(wave + 1));
        float side = wave % 2 == 0 ? 1.0f : -1.0f;
        Vector3 direction = (base + Random::InsideUnitSphere() * 0.4f).Normalized();
        for (float elapsed = 0; elapsed < WaveDuration;) {
            elapsed += Time::Delta();
            float strength = Envelope(elapsed, WaveDuration, 0.012f) * scale;
            float force = (Noise(seed + static_cast<float>(wave) * 33, elapsed * 50) - 0.5f) * 0.1f + 0.95f;
            shakeOffset = direction * (UsualFrame() * force * strength * positionGain * 0.55f);
            shakeRoll = side * rollIntensity * strength * 0.5f;
            co_await NextFrame();
        }
    }
    EndShake();
}

}
