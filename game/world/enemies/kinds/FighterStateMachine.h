#pragma once

#include "game/world/enemies/states/AimAndAttackState.h"

namespace Tolvane {

using namespace Engine;

enum class FighterState { Patrolling, Following, Attacking, Fleeing, Aiming };

// How most enemies fight. They patrol until they notice the hero, come nearer until they can attack him, and run away
// when he is too near. The kinds differ in small things; some say here how.
class FighterStateMachine : public AbstractStateMachine<FighterState> {
public:
    void OnCreated() override;

protected:
    struct Rules {
        bool attacksOverCover = false;  // the others come nearer until nothing is between them and him
        bool sparesTheDead = false;
        FighterState attack = FighterState::Attacking;  // what an attack begins with
    };
    explicit FighterStateMachine(const Rules& rules) : rules(rules) {}

    virtual std::unique_ptr<AttackingState> MakeAttack();
    virtual void OnNoticed() {}
    BaseEnemyBehavior& Enemy() const { return *enemy; }

private:
    bool TakeNotice(FighterState& next);
    bool MeetHero(FighterState& next);
    bool StopFleeing(FighterState& next);
    bool TurnRound(FighterState& next);
    bool DecideAfterAttack(FighterState& next, const AttackingState& attack);
    FighterState Decide();
    bool CanAttack() const;

    Rules rules;
    bool hasFled = false;  // since his last attack
    Ref<BaseEnemyBehavior> enemy;
    BOOST_DESCRIBE_CLASS(FighterStateMachine, (AbstractStateMachine<FighterState>), (), (), ())
};

}
