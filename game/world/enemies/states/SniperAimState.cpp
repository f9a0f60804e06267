/*
 * Counts down the aiming time, turning him and drawing the line, then reports its end.
 */
#include "game/world/enemies/states/SniperAimState.h"

#include "engine/animation/Animator.h"
#include "engine/core/Time.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

void SniperAimState::OnStart() {
    Target().StopMoving();
    Target().Animator()->SetFlag("Aim", true);
    startAimingTime = Time::Now();
}

void SniperAimState::OnUpdate() {
    constexpr float TurnsPerSecond = 12, SecondsToRaiseTheGun = 0.25f;
    // With 0.9 s and 0.7 s of aiming, 1 s after the start 0.6 is left, so the line is red and, if
    // static, he stops turning.
    float left = startAimingTime + Target().AimingDuration() - Time::Now();
    if (!Target().IsRed(left) || !Target().IsRedStatic()) Target().TurnSlowlyToTarget(TurnsPerSecond);
    if (Target().AimingDuration() - left > SecondsToRaiseTheGun) Target().AimLaser(left);
    // With the hero dead he keeps aiming and doesn't shoot.
    if (left <= 0 && !CharacterBehaviour::IsDead()) InvokeOnFinished();
}

void SniperAimState::OnEnd() {
    Target().DisableLaser();
    Target().Animator()->SetFlag("Aim", false);
}

}
