/*
 * Throws one grenade per attack, on the animation's cue. Attack fires the trigger, and the
 * animator's callbacks do the rest: Hit spawns the grenade and empties the hand, HitFinish fills
 * the hand again and ends the attack.
 */
#include "game/world/enemies/kinds/GrenaderEnemyBehavior.h"

#include "engine/animation/Animator.h"
#include "engine/scene/ComponentType.h"
#include "game/world/enemies/kinds/GrenaderStateMachine.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/bullets/GrenadeBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GrenaderEnemyBehavior)
ENGINE_COMPONENT(GrenaderStateMachine)

void GrenaderEnemyBehavior::Attack() { animator->SetTrigger("Shoot"); }

void GrenaderEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) Throw();
    if (moment != EnemyCallbackType::HitFinish) return;
    grenadeObject->SetActive(true);
    EndAttack();
}

void GrenaderEnemyBehavior::Throw() {
    // Only the Elite tier throws its own kind; other tiers, bosses too, throw the plain one.
    const SceneObject* kind = tier == EnemyTier::Elite ? eliteGrenadeTemplate.Get() : grenadeTemplate.Get();
    Vector3 start = grenadeObject->Position();
    // Without a spawned grenade nothing flies, yet the hand still empties.
    if (auto* grenade = EnemyProjectilePoolService::Spawn<GrenadeBehavior>(kind, start, Quaternion::Identity))
        grenade->Throw(start, TargetPosition(), static_cast<float>(GetCurrentDamage()));
    grenadeObject->SetActive(false);
}

}
