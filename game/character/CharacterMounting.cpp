/*
 * Swaps the hero's model for a clone of a template. The animator parameters of the old model are
 * saved before it is destroyed and go to the new one after its Init, so the animation carries on
 * from the same state.
 */
#include <optional>

#include "game/character/AnimatorParameters.h"
#include "game/character/BaseCharacterGraphics.h"
#include "game/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

void CharacterBehaviour::SetGun(WeaponData*, const WeaponUpgrade*, bool, bool, bool) {}
void CharacterBehaviour::SetCustomGun(SceneObject*, bool, bool, bool) {}

void CharacterBehaviour::SetGraphics(SceneObject* newGraphicsTemplate, bool playParticle, bool playAnimation) {
    // No template, or the one already in use, leaves the model and its animation alone.
    if (!newGraphicsTemplate || graphicsTemplate == newGraphicsTemplate) return;
    graphicsTemplate = newGraphicsTemplate;
    std::optional<AnimatorParameters> previous;
    if (graphics) {
        // Has to happen before the old model is destroyed. Without an old animator, previous stays
        // empty and nothing is carried over.
        if (graphics->CharacterAnimator()) previous.emplace(*graphics->CharacterAnimator());
        graphics->Unload();
        Destroy(&graphics->Object());
    }
    SceneObject& body = Clone(*newGraphicsTemplate, &Object());
    body.SetActive(true);
    graphics = body.GetComponent<BaseCharacterGraphics>();
    // Everything below needs the graphics component, so a model without one ends the swap here.
    if (!graphics) return Log::Error("[Character] the model \"{}\" has no CharacterGraphics", newGraphicsTemplate->Name());
    graphics->Init(this);
    if (playParticle) graphics->PlayUpgradeParticle();
    if (playAnimation) graphics->PlayBounceAnimation();
    if (previous && graphics->CharacterAnimator()) previous->ApplyTo(*graphics->CharacterAnimator());
    graphics->EnsureShootingLayerForMovement();
}

void CharacterBehaviour::OnGunShooted() {}
void CharacterBehaviour::Jump() {}
void CharacterBehaviour::SpawnWeapon() {}
void CharacterBehaviour::ApplyUniformGunScale(SceneObject*) {}

}
