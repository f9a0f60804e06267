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
                                     {{when(&FighterStateMachine::StopFleeing)}}};
    states[FighterState::Attacking] = {std::move(attack), {{afterAttack}}};
}

std::unique_ptr<AttackingState> FighterStateMachine::MakeAttack() {
    return std::make_unique<AimAndAttackState>(*enemy);
}

FighterState FighterStateMachine::Decide() const {
    if (enemy->IsTargetInFleeRange()) return FighterState::Fleeing;
    bool canAttack = enemy->IsTargetInAttackRange() && (!rules.attacksOnlyInSight || enemy->IsTargetInSight());
    return canAttack ? rules.attack : FighterState::Following;
}

bool FighterStateMachine::TakeNotice(FighterState& next) {
    if (!enemy->IsTargetInVisionRange() && !enemy->HasTakenDamage()) return false;
    OnNoticed();
    next = Decide();
    return true;
}

bool FighterStateMachine::MeetHero(FighterState& next) {
    if (enemy->IsTargetInFleeRange()) {
        next = FighterState::Fleeing;
        return true;
    }
    next = rules.attack;
    return enemy->IsTargetInAttackRange() && (!rules.attacksOnTheWayInSight || enemy->IsTargetInSight()) &&
           !(rules.sparesTheDead && CharacterBehaviour::IsDead());
}

bool FighterStateMachine::StopFleeing(FighterState& next) {
    next = FighterState::Following;
    return !enemy->IsTargetInAttackRange();
}

bool FighterStateMachine::DecideAfterAttack(FighterState& next, const AttackingState& attack) {
    if (!attack.IsFinished() || CharacterBehaviour::IsDead()) return false;
    next = Decide();
    return true;
}

}
