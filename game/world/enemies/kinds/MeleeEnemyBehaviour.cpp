/*
 * Strikes the hero at close quarters. Attack plays a sound and starts the animation; its Hit
 * callback does the damage and HitFinish ends the attack.
 */
#include "game/world/enemies/kinds/MeleeEnemyBehaviour.h"

#include "engine/animation/Animator.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

ENGINE_COMPONENT(MeleeEnemyBehaviour)

void MeleeEnemyBehaviour::Attack() {
    AudioController::PlayRandom(AudioController::AudioClips().enemyMeleeHit, 0.5f);
    animator->SetTrigger("Attack");
}

void MeleeEnemyBehaviour::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) Strike();
    if (moment == EnemyCallbackType::HitFinish) EndAttack();
}

// Whoever has stepped back meanwhile is spared.
void MeleeEnemyBehaviour::Strike() {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // Reach is measured as the blow lands, not as it starts. A miss skips damage and particle, but
    // HitFinish still ends the attack.
    if (!hero || !IsTargetWithin(hitRadius)) return;
    hero->TakeDamage(static_cast<float>(GetCurrentDamage()));
    if (hitParticlePosition)
        ParticlesController::PlayParticle("Enemy Melee Hit").SetPosition(hitParticlePosition->Position());
}

}
