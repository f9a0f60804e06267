/*
 * Chooses the bomber boss's next action by the hero's distance. Each action is a BossAction, a
 * pair of methods of the boss: one begins it, the other is polled every update until it says that
 * it is over. Then Decide picks what follows. Only Hidden differs: it does nothing, and NoticeHero
 * leads out of it into Entering, which nothing else leads back to.
 */
#include "game/world/enemies/bosses/BossStateMachine.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(BossStateMachine)

namespace {

// Something he does, until it is over.
class BossAction : public StateBehavior<BossBomberBehaviour> {
public:
    using Begin = void (BossBomberBehaviour::*)();
    using IsOver = bool (BossBomberBehaviour::*)() const;
    BossAction(BossBomberBehaviour& boss, Begin begin, IsOver isOver)
        : StateBehavior(boss), begin(begin), isOver(isOver) {}

    void OnStart() override { (Target().*begin)(); }
    void OnUpdate() override {
        // Goes on reporting the finish at each update while the action is over, so Decide is asked
        // again after it has refused.
        if ((Target().*isOver)()) InvokeOnFinished();
    }

private:
    Begin begin;
    IsOver isOver;
};

}

void BossStateMachine::OnCreated() {
    using Boss = BossBomberBehaviour;
    // Must be set before the states are made, since each of them takes a reference to the boss.
    enemy = GetComponent<Boss>();
    auto decide = [this](BossState& next) { return Decide(next); };
    auto notice = [this](BossState& next) { return NoticeHero(next); };
    auto add = [&](BossState state, BossAction::Begin begin, BossAction::IsOver isOver) {
        states[state] = {std::make_unique<BossAction>(*enemy, begin, isOver),
                         {{decide, StateTransitionType::OnFinish}}};
    };
    states[BossState::Hidden] = {std::make_unique<StateBehavior<Boss>>(*enemy), {{notice}}};
    add(BossState::Entering, &Boss::Enter, &Boss::HasEntered);
    add(BossState::Idle, &Boss::Idle, &Boss::IsReadyForMore);
    add(BossState::Chasing, &Boss::ChasePlayer, &Boss::IsReadyForMore);
    add(BossState::Shooting, &Boss::PerformHit, &Boss::IsReadyForMore);
    add(BossState::Hitting, &Boss::PerformKick, &Boss::IsReadyForMore);
}

bool BossStateMachine::NoticeHero(BossState& next) const {
    constexpr float FartherThanHeSees = 4;
    next = BossState::Entering;
    // With a vision of 10 he drops in once the hero is within 14.
    return enemy->DistanceToHero() <= enemy->VisionRange() + FartherThanHeSees;
}

// Attacks may follow each other; waiting and running just go on.
bool BossStateMachine::Decide(BossState& next) const {
    // With a vision of 18 and bombs up to 14, a hero at 16 is chased, at 10 bombed and at 20 left
    // alone. The narrow gap between kicking distance and the least bomb distance also means
    // running.
    float distance = enemy->DistanceToHero(), farthest = std::max(enemy->VisionRange(), enemy->AttackDistanceMax());
    if (distance > farthest) next = BossState::Idle;
    else if (distance < enemy->KickDistance()) next = BossState::Hitting;
    else if (distance > enemy->AttackDistanceMin() && distance <= enemy->AttackDistanceMax())
        next = BossState::Shooting;
    else next = BossState::Chasing;
    // Returning false keeps the current action: waiting or running isn't begun again, while a kick
    // or volley has to be, for its new cooldown and shots.
    return next != CurrentState() || next == BossState::Hitting || next == BossState::Shooting;
}

}
