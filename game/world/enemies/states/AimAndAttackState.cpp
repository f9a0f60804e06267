/*
 * Aims for aimDuration while turning slowly to the hero, then attacks once and goes on turning.
 */
#include "game/world/enemies/states/AimAndAttackState.h"

#include "engine/animation/Animator.h"
#include "engine/core/Time.h"

namespace Tolvane {

using namespace Engine;

void AimAndAttackState::OnStart() {
    Target().StopMoving();
    Target().Animator()->SetFlag("Aim", true);
    attackTime = Time::Now() + Target().Stats().aimDuration;
    hasAttacked = false;
}

void AimAndAttackState::OnUpdate() {
    constexpr float TurnsPerSecond = 10;
    Target().TurnSlowlyToTarget(TurnsPerSecond);
    // The deadline in AttackingState is set by Attack, so it counts from here and not from the
    // start of aiming.
    if (hasAttacked || Time::Now() <= attackTime) return;
    hasAttacked = true;
    Attack();
}

void AimAndAttackState::OnEnd() { Target().Animator()->SetFlag("Aim", false); }

}
