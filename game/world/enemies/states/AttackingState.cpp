/*
 * Begins an attack, keeps him facing the hero and tells when it is over.
 */
#include "game/world/enemies/states/AttackingState.h"

#include "engine/core/Time.h"

namespace Tolvane {

using namespace Engine;

void AttackingState::OnStart() {
    Target().StopMoving();
    Attack();
}

void AttackingState::Attack() {
    constexpr float Longest = 5;
    deadline = Time::Now() + Longest;
    Target().BeginAttack();
}

void AttackingState::OnUpdate() { Target().TurnToTarget(); }

// Whichever comes first: the enemy ends his attack, or 5 seconds have passed.
bool AttackingState::IsFinished() const { return !Target().IsAttacking() || Time::Now() >= deadline; }

}
