#include "game/world/enemies/states/SniperAimState.h"

#include <cmath>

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
    constexpr float TurnsPerSecond = 12, SecondsToRaiseTheGun = 0.25f, BlinkSeconds = 0.4f, Blink = 0.2f;
    float time = Time::Now() - startAimingTime;
    float left = Target().YellowAimingDuration() + Target().RedAimingDuration() - time;
    bool isRed = time >= Target().YellowAimingDuration();
    if (!isRed || !Target().IsRedStatic()) Target().TurnSlowlyToTarget(TurnsPerSecond);
    if (time > SecondsToRaiseTheGun) Target().AimLaser(isRed);
    if (left < BlinkSeconds && std::fmod(left + Blink, Blink) < Blink / 2) Target().DisableLaser();
    if (left <= 0 && !CharacterBehaviour::IsDead()) InvokeOnFinished();
}

void SniperAimState::OnEnd() {
    Target().DisableLaser();
    Target().Animator()->SetFlag("Aim", false);
}

}
