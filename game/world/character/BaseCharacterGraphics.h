#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/HandConstraint.h"
#include "engine/animation/HandRig.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/world/RagdollBehavior.h"
#include "game/world/character/MovementSettings.h"

namespace Tolvane {

using namespace Engine;

class BaseGunBehavior;
class CharacterBehaviour;

// The body of a playable character: his animator, the holders where guns hang, the constraints that put his hands on
// them, the kick after a shot and the fall at the end. Sits on the top object of every character model.
//
// Figures bring "Main Rig" with "Left Hand Rig" and "Right Hand Rig", each with a "Controller" that its hand follows;
// what a template doesn't say about them is found by these names.
class BaseCharacterGraphics : public Component {
public:
    virtual void Init(CharacterBehaviour* hero);
    virtual void ApplyIdleState() {}
    virtual void OnMovingStarted() = 0;
    virtual void OnMovingStoped() = 0;
    // The direction is where the player steers to, in the world.
    virtual void OnMoving(float speedPercent, Vector3 direction, bool targetFound) = 0;
    virtual void OnDeath() {}
    virtual void CustomFixedUpdate() = 0;
    virtual void Unload() = 0;
    virtual void Reload() = 0;
    virtual void Disable() = 0;
    virtual void Activate() = 0;

    // For a model that is only looked at, without a hero around it.
    void PrepareAnimatorAndRigForUiShowcase();

    Animator* CharacterAnimator() const { return characterAnimator.Get(); }
    SkinnedMeshRenderer* MeshRenderer() const { return meshRenderer.Get(); }
    const MovementSettings& WalkingSettings() const { return movementSettings; }
    const MovementSettings& AimingSettings() const { return movementAimingSettings; }

    // Where guns hang. The last three choose by the kind of gun; models without a special holder have a plain one.
    SceneObject* WeaponsTransform() const { return weaponsTransform.Get(); }
    SceneObject* MinigunHolderTransform() const { return minigunHolderTransform.Get(); }
    SceneObject* ShootGunHolderTransform() const { return shootGunHolderTransform.Get(); }
    SceneObject* RocketHolderTransform() const { return rocketHolderTransform.Get(); }
    SceneObject* TeslaHolderTransform() const { return teslaHolderTransform.Get(); }
    SceneObject* PistolsHolderTransform() const { return pistolsHolderTransform.Get(); }
    SceneObject* GrenadesHolderTransform() const { return grenadesHolderTransform.Get(); }
    SceneObject* SniperHolderTransform() const { return sniperHolderTransform.Get(); }
    SceneObject* ResolveRangeGunParentTransform(std::string_view weaponId) const;
    SceneObject* ResolveGrenadeParentTransform() const;
    SceneObject* ResolveSniperParentTransform() const;

    // Hands. Guns move the targets; the constraints make the hands follow.
    HandConstraint* LeftHandRig() const { return leftHandRig.Get(); }
    HandConstraint* RightHandRig() const { return rightHandRig.Get(); }
    Vector3 LeftHandExtraRotation() const { return leftHandExtraRotation; }
    Vector3 RightHandExtraRotation() const { return rightHandExtraRotation; }
    SceneObject* GetLeftHandRigTarget() const;
    SceneObject* GetRightHandRigTarget() const;
    void SetHandIKState(bool leftEnabled, bool rightEnabled);
    void SetHandIKWeightScale(float leftScale, float rightScale);
    void EnableMainRig();
    static float ResolveHandRigWeight(bool enabled, float weightScale);

    // Animation
    void OnShoot();
    void PlayHitAnimation();
    void PlayUpperBodyShootRecoil(float recoilAngle);  // degrees; a stronger kick that is still going on stays
    void SetShootingAnimation(AnimationClip* clip);
    void ApplyWeaponUpperBodyAnimationOverrides(const BaseGunBehavior* gun);
    void EnsureShootingLayerForMovement();
    void Jump();  // lets go of the gun; EnableRig takes it again
    void EnableRig();
    void Grunt();
    void PlayBounceAnimation();
    void PlayUpgradeParticle();

    // Falls over at once and in real time, though the world is in slow motion then; lies there until he gets up.
    void EnableRagdoll();
    void DisableRagdoll();

    void OnAfterFrame() override;

protected:
    CharacterBehaviour* Hero() const { return characterBehaviour.Get(); }

private:
    bool FindAnimator();
    void ResolveRigReferences();
    void FindRigsByName();
    void HangHandsOnChest();
    Ref<HandConstraint> EnsureTwoBoneIK(SceneObject* rig, bool isLeft);
    void CacheUpperBodyBones();
    void BeginShooting();
    void SetRigWeight(float weight);
    void SetGunActive(bool active);
    Routine FallOver();
    Routine Bounce();

    Ref<Animator> characterAnimator;
    Ref<SkinnedMeshRenderer> meshRenderer;
    MovementSettings movementSettings, movementAimingSettings;
    Ref<HandConstraint> leftHandRig, rightHandRig;
    Vector3 leftHandExtraRotation, rightHandExtraRotation;
    Ref<SceneObject> weaponsTransform, minigunHolderTransform, shootGunHolderTransform, rocketHolderTransform,
        teslaHolderTransform, pistolsHolderTransform, grenadesHolderTransform, sniperHolderTransform;
    Ref<HandRig> mainRig;
    Ref<SceneObject> leftHandController, rightHandController;
    Ref<AnimationClip> shotIdleClip;

    Ref<CharacterBehaviour> characterBehaviour;
    Ref<SceneObject> spineBone, chestBone, upperChestBone;
    std::vector<std::string> replacedMovementClips;  // of the gun in hand
    RagdollBehavior ragdoll;
    RoutineHandle fall;
    int shootingLayer = -1;
    float upperBodyShootRecoilAngle = 0;
    bool leftHandIKEnabled = true, rightHandIKEnabled = true;
    float leftHandIKWeightScale = 1, rightHandIKWeightScale = 1;
    BOOST_DESCRIBE_CLASS(BaseCharacterGraphics, (Component), (), (),
                         (characterAnimator, meshRenderer, movementSettings, movementAimingSettings, leftHandRig,
                          rightHandRig, leftHandExtraRotation, rightHandExtraRotation, weaponsTransform,
                          minigunHolderTransform, shootGunHolderTransform, rocketHolderTransform, teslaHolderTransform,
                          pistolsHolderTransform, grenadesHolderTransform, sniperHolderTransform, mainRig,
                          leftHandController, rightHandController, shotIdleClip))
};

}
