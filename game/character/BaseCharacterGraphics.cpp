/*
 * Tells where weapons and hands belong on a character model. Guns, grenades and the sniper rifle
 * share one parent, weaponsTransform, while each hand has its own controller. The calls for
 * animation, rig and ragdoll have empty bodies here, so CharacterBehaviour::SetGraphics can make
 * them on a fresh model without changing it.
 */
#include "game/character/BaseCharacterGraphics.h"

namespace Tolvane {

using namespace Engine;

void BaseCharacterGraphics::Init(CharacterBehaviour*) {}
void BaseCharacterGraphics::PrepareAnimatorAndRigForUiShowcase() {}
// The weapon is not looked at, so null gives the same parent as any other.
SceneObject* BaseCharacterGraphics::ResolveRangeGunParentTransform(const WeaponData*) const { return weaponsTransform.Get(); }
SceneObject* BaseCharacterGraphics::ResolveRangeGunParentTransform(std::string_view) const { return weaponsTransform.Get(); }
SceneObject* BaseCharacterGraphics::ResolveGrenadeParentTransform() const { return weaponsTransform.Get(); }
SceneObject* BaseCharacterGraphics::ResolveSniperParentTransform() const { return weaponsTransform.Get(); }
SceneObject* BaseCharacterGraphics::GetLeftHandRigTarget() const { return leftHandController.Get(); }
SceneObject* BaseCharacterGraphics::GetRightHandRigTarget() const { return rightHandController.Get(); }
void BaseCharacterGraphics::SetHandIKState(bool, bool) {}
void BaseCharacterGraphics::SetHandIKWeightScale(float, float) {}
void BaseCharacterGraphics::EnableMainRig() {}
// A hand that is switched off weighs 0 whatever its scale. Otherwise the scale is held between 0
// and 1: 0.4 stays 0.4, 1.5 becomes 1 and -1 becomes 0.
float BaseCharacterGraphics::ResolveHandRigWeight(bool enabled, float weightScale) {
    return enabled ? Clamp01(weightScale) : 0;
}
void BaseCharacterGraphics::OnShoot() {}
void BaseCharacterGraphics::PlayHitAnimation() {}
void BaseCharacterGraphics::PlayUpperBodyShootRecoil(float) {}
void BaseCharacterGraphics::SetShootingAnimation(AnimationClip*) {}
void BaseCharacterGraphics::ApplyWeaponUpperBodyAnimationOverrides(const BaseGunBehavior*) {}
void BaseCharacterGraphics::EnsureShootingLayerForMovement() {}
void BaseCharacterGraphics::Jump() {}
void BaseCharacterGraphics::EnableRig() {}
void BaseCharacterGraphics::Grunt() {}
void BaseCharacterGraphics::PlayBounceAnimation() {}
void BaseCharacterGraphics::PlayUpgradeParticle() {}
void BaseCharacterGraphics::EnableRagdoll() {}
void BaseCharacterGraphics::DisableRagdoll() {}
void BaseCharacterGraphics::OnAfterFrame() {}

}
