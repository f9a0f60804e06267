#include "game/world/enemies/kinds/FighterStateMachine.h"

#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/states/FleeingState.h"
#include "game/world/enemies/states/FollowingState.h"
#include "game/world/enemies/states/PatrollingState.h"

namespace Tolvane {

void FighterStateMachine::OnCreated() {
    enemy = GetComponent<BaseEnemyBehavior>();
    std::unique_ptr<AttackingState> attack = MakeAttack();
    auto afterAttack = [this, &attack = *attack](FighterState& next) { return DecideAfterAttack(next, attack); };
    auto when = [this](auto operation) {
        return [this, operation](FighterState& next) { return (this->*operation)(next); };
    };

    states[FighterState::Patrolling] = {std::make_unique<PatrollingState>(*enemy),
                                        {{when(&FighterStateMachine::TakeNotice)}}};
    states[FighterState::Following] = {std::make_unique<FollowingState>(*enemy),
                                       {{when(&FighterStateMachine::MeetHero)}}};
    states[FighterState::Fleeing] = {std::make_unique<FleeingState>(*enemy),
                                     {{when(&FighterStateMachine::StopFleeing)},
                                      {when(&FighterStateMachine::TurnRound), StateTransitionType::OnFinish}}};
    states[FighterState::Attacking] = {std::move(attack), {{afterAttack}}};
}

std::unique_ptr<AttackingState> FighterStateMachine::MakeAttack() {
    return std::make_unique<AimAndAttackState>(*enemy);
}

// Once he has fled he attacks before he does so again, or he would run from corner to corner for ever.
FighterState FighterStateMachine::Decide() {
    if (enemy->IsTargetInFleeRange() && !std::exchange(hasFled, true)) return FighterState::Fleeing;
    if (!CanAttack()) return FighterState::Following;
    hasFled = false;
    return rules.attack;
}

// Whoever is hit from outside the picture can neither see it coming nor shoot back.
bool FighterStateMachine::CanAttack() const {
    return enemy->IsInPicture() && enemy->IsTargetInAttackRange() &&
           (rules.attacksOverCover || enemy->IsTargetInSight());
}

bool FighterStateMachine::TakeNotice(FighterState& next) {
    if (!enemy->IsTargetInVisionRange() && !enemy->HasTakenDamage()) return false;
    OnNoticed();
    next = Decide();
    return true;
}

bool FighterStateMachine::MeetHero(FighterState& next) {
    if (rules.sparesTheDead && CharacterBehaviour::IsDead()) return false;
    next = Decide();
    return next != FighterState::Following;
}

bool FighterStateMachine::StopFleeing(FighterState& next) {
    next = FighterState::Following;
    return !enemy->IsTargetInAttackRange();
}

// In a small room he never gets out of reach. He has fled as far as he could, now he fights.
bool FighterStateMachine::TurnRound(FighterState& next) {
    next = Decide();
    return true;
}

bool FighterStateMachine::DecideAfterAttack(FighterState& next, const AttackingState& attack) {
    if (!attack.IsFinished() || CharacterBehaviour::IsDead()) return false;
    next = Decide();
    return true;
}

}
