/*
 * Runs an enemy who blows himself up. Noticing someone lights the fuse, and Attack starts the
 * animation together with the warning on the floor. The blast itself comes from the animator's
 * HitFinish callback, not from the end of WindUp, so the two have to be kept in step. Explode ends
 * in OnDeath, which clears away fuse and warning.
 */
#include "game/enemies/kinds/DemoEnemyBehavior.h"

#include "engine/animation/Animator.h"
#include "engine/core/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/ComponentType.h"
#include "game/character/CharacterBehaviour.h"
#include "game/enemies/kinds/DemoStateMachine.h"
#include "game/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DemoEnemyBehavior)
ENGINE_COMPONENT(DemoStateMachine)

void DemoStateMachine::OnNoticed() { static_cast<DemoEnemyBehavior&>(Enemy()).LightUpFuse(); }

void DemoEnemyBehavior::LightUpFuse() { fuseObj->SetActive(true); }

void DemoEnemyBehavior::Attack() {
    agent->SetEnabled(false);
    animator->SetTrigger("Attack");
    // Kept so that OnDeath can stop the warning halfway.
    windUp = StartRoutine(WindUp());
}

// The sign on the floor is full when he goes up.
Routine DemoEnemyBehavior::WindUp() {
    // The sign is a quarter full after 0.415 seconds and starts to flash after 0.83.
    constexpr float Seconds = 1.66f;
    auto& warning = *GetComponent<GrenadeWarning>();
    warning.Begin(explosionRadius, Position());
    for (float time = 0; time < Seconds; time += Time::Delta()) {
        warning.ShowProgress(time / Seconds);
        // Comes again in every frame of the second half, so StartFlashing has to bear repeated
        // calls.
        if (time > Seconds / 2) warning.StartFlashing();
        co_await NextFrame();
    }
}

void DemoEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::HitFinish) Explode();
}

void DemoEnemyBehavior::Explode() {
    // Read once at the start, so that everyone is hit from the same point.
    Vector3 blast = Position();
    GrenadeWarning::ShowExplosion(blast, {.duration = 0.4f, .gain = 18, .roll = 5, .aftershockDecay = 0.5f});
    if (IsTargetWithin(explosionRadius))
        CharacterBehaviour::GetBehaviour()->TakeDamage(static_cast<float>(GetCurrentDamage()));
    // He is within his own radius and has to be left out. The others are pushed away from the
    // blast along the floor, as the height is taken out of the direction.
    for (const Ref<BaseEnemyBehavior>& other : GrenadeWarning::EnemiesWithin(blast, explosionRadius))
        if (other && other != this)
            other->TakeDamage(static_cast<float>(GetCurrentDamage()), blast,
                              (other->Position() - blast).WithY(0).Normalized());
    // Cleans up while the object is still active; only then is it switched off.
    OnDeath();
    Object().SetActive(false);
}

void DemoEnemyBehavior::OnDeath() {
    windUp.Stop();
    GetComponent<GrenadeWarning>()->SetEnabled(false);
    fuseObj->SetActive(false);
    BaseEnemyBehavior::OnDeath();
}

}
