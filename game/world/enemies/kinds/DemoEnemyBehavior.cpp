/*
 * Lets an enemy blow itself up beside the hero. Its state machine lights the fuse on noticing him
 * and later calls Attack, which only starts the animation and the warning circle. The blast comes
 * when the clip sends HitFinish; Explode then hurts hero and enemies alike and ends in the enemy's
 * own death.
 */
#include "game/world/enemies/kinds/DemoEnemyBehavior.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/kinds/DemoStateMachine.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DemoEnemyBehavior)
ENGINE_COMPONENT(DemoStateMachine)

void DemoStateMachine::OnNoticed() { static_cast<DemoEnemyBehavior&>(Enemy()).LightUpFuse(); }

void DemoEnemyBehavior::LightUpFuse() { fuseObj->SetActive(true); }

void DemoEnemyBehavior::Attack() {
    constexpr float WindUpSeconds = 1.66f;  // until his animation ends
    // Stops its walking, so that the blast comes where the circle is shown.
    agent->SetEnabled(false);
    animator->SetTrigger("Attack");
    GetComponent<GrenadeWarning>()->CountDown(explosionRadius, WindUpSeconds);
}

void DemoEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::HitFinish) Explode();
}

void DemoEnemyBehavior::Explode() {
    Vector3 blast = Position();
    GrenadeWarning::ShowExplosion(blast,
                                  {.duration = 0.4f, .gain = 18, .roll = 5, .aftershockDecay = 0.5f, .aftershocks = 3});
    if (GrenadeWarning::ReachesHero(blast, explosionRadius))
        CharacterBehaviour::GetBehaviour()->TakeDamage(static_cast<float>(GetCurrentDamage()));
    // The enemy itself is left out: its end comes through OnDeath below, not through damage.
    for (const Ref<BaseEnemyBehavior>& other : GrenadeWarning::EnemiesWithin(blast, explosionRadius))
        if (other && other != this)
            other->TakeDamage(static_cast<float>(GetCurrentDamage()), blast,
                              (other->Position() - blast).WithY(0).Normalized());
    OnDeath();
    Object().SetActive(false);
}

// Also serves a death before the blast, when circle and fuse may still be showing.
void DemoEnemyBehavior::OnDeath() {
    GetComponent<GrenadeWarning>()->Cancel();
    fuseObj->SetActive(false);
    BaseEnemyBehavior::OnDeath();
}

}
