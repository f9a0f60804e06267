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

class BaseGunBehavior;
class CharacterBehaviour;

// The body of a playable character: his animator, the holders where guns hang, the constraints that put his hands on
// them, the kick after a shot and the fall at the end. Sits on the top object of every character model.
//
// Figures bring "Main Rig" with "Left Hand Rig" and "Right Hand Rig", each with a "Controller" that its hand follows;
// what a template doesn't say about them is found by these names.
class BaseCharacterGraphics : public Engine::Component {
public:
    virtual void Init(CharacterBehaviour* hero);
    virtual void ApplyIdleState() {}
    virtual void OnMovingStarted() = 0;
    virtual void OnMovingStoped() = 0;
    // The direction is where the player steers to, in the world.
    virtual void OnMoving(float speedPercent, Engine::Vector3 direction, bool targetFound) = 0;
    virtual void OnDeath() {}
    virtual void CustomFixedUpdate() = 0;
    virtual void Unload() = 0;
    virtual void Reload() = 0;
    virtual void Disable() = 0;
    virtual void Activate() = 0;

    // For a model that is only looked at, without a hero around it.
    void PrepareAnimatorAndRigForUiShowcase();

    Engine::Animator* CharacterAnimator() const { return characterAnimator.Get(); }
    Engine::SkinnedMeshRenderer* MeshRenderer() const { return meshRenderer.Get(); }
    const MovementSettings& WalkingSettings() const { return movementSettings; }
    const MovementSettings& AimingSettings() const { return movementAimingSettings; }

    // Where guns hang. The last three choose by the kind of gun; models without a special holder have a plain one.
    Engine::SceneObject* WeaponsTransform() const { return weaponsTransform.Get(); }
    Engine::SceneObject* MinigunHolderTransform() const { return minigunHolderTransform.Get(); }
    Engine::SceneObject* ShootGunHolderTransform() const { return shootGunHolderTransform.Get(); }
    Engine::SceneObject* RocketHolderTransform() const { return rocketHolderTransform.Get(); }
    Engine::SceneObject* TeslaHolderTransform() const { return teslaHolderTransform.Get(); }
    Engine::SceneObject* PistolsHolderTransform() const { return pistolsHolderTransform.Get(); }
    Engine::SceneObject* GrenadesHolderTransform() const { return grenadesHolderTransform.Get(); }
    Engine::SceneObject* SniperHolderTransform() const { return sniperHolderTransform.Get(); }
    Engine::SceneObject* ResolveRangeGunParentTransform(std::string_view weaponId) const;
    Engine::SceneObject* ResolveGrenadeParentTransform() const;
    Engine::SceneObject* ResolveSniperParentTransform() const;

    // Hands. Guns move the targets; the constraints make the hands follow.
    Engine::HandConstraint* LeftHandRig() const { return leftHandRig.Get(); }
    Engine::HandConstraint* RightHandRig() const { return rightHandRig.Get(); }
    Engine::Vector3 LeftHandExtraRotation() const { return leftHandExtraRotation; }
    Engine::Vector3 RightHandExtraRotation() const { return rightHandExtraRotation; }
    Engine::SceneObject* GetLeftHandRigTarget() const;
    Engine::SceneObject* GetRightHandRigTarget() const;
    void SetHandIKState(bool leftEnabled, bool rightEnabled);
    void SetHandIKWeightScale(float leftScale, float rightScale);
    void EnableMainRig();
    static float ResolveHandRigWeight(bool enabled, float weightScale);

    // Animation
    void OnShoot();
    void PlayHitAnimation();
    void PlayUpperBodyShootRecoil(float recoilAngle);  // degrees; a stronger kick that is still going on stays
    void SetShootingAnimation(Engine::AnimationClip* clip);
    void ApplyWeaponUpperBodyAnimationOverrides(const BaseGunBehavior* gun);
    void EnsureShootingLayerForMovement();
    void Jump();  // lets go of the gun; EnableRig takes it again
    void EnableRig();
    void Grunt();
    void PlayBounceAnimation();
    void PlayUpgradeParticle();

    void EnableRagdoll();
    void DisableRagdoll();

    void OnAfterFrame() override;

protected:
    CharacterBehaviour* Hero() const { return characterBehaviour.Get(); }

private:
    bool FindAnimator();
    void ResolveRigReferences();
    void FindRigsByName();
    Engine::Ref<Engine::HandConstraint> EnsureTwoBoneIK(Engine::SceneObject* rig, bool isLeft);
    void CacheUpperBodyBones();
    void BeginShooting();
    void SetRigWeight(float weight);
    void SetGunActive(bool active);
    Engine::Routine Bounce();

    Engine::Ref<Engine::Animator> characterAnimator;
    Engine::Ref<Engine::SkinnedMeshRenderer> meshRenderer;
    MovementSettings movementSettings, movementAimingSettings;
    Engine::Ref<Engine::HandConstraint> leftHandRig, rightHandRig;
    Engine::Vector3 leftHandExtraRotation, rightHandExtraRotation;
    Engine::Ref<Engine::SceneObject> weaponsTransform, minigunHolderTransform, shootGunHolderTransform,
        rocketHolderTransform, teslaHolderTransform, pistolsHolderTransform, grenadesHolderTransform,
        sniperHolderTransform;
    Engine::Ref<Engine::HandRig> mainRig;
    Engine::Ref<Engine::SceneObject> leftHandController, rightHandController;
    Engine::Ref<Engine::AnimationClip> shotIdleClip;

    Engine::Ref<CharacterBehaviour> characterBehaviour;
    Engine::Ref<Engine::SceneObject> spineBone, chestBone, upperChestBone;
    std::vector<std::string> replacedMovementClips;  // of the gun in hand
    RagdollBehavior ragdoll;
    int shootingLayer = -1;
    float upperBodyShootRecoilAngle = 0;
    bool leftHandIKEnabled = true, rightHandIKEnabled = true;
    float leftHandIKWeightScale = 1, rightHandIKWeightScale = 1;
    BOOST_DESCRIBE_CLASS(BaseCharacterGraphics, (Engine::Component), (), (),
                         (characterAnimator, meshRenderer, movementSettings, movementAimingSettings, leftHandRig,
                          rightHandRig, leftHandExtraRotation, rightHandExtraRotation, weaponsTransform,
                          minigunHolderTransform, shootGunHolderTransform, rocketHolderTransform, teslaHolderTransform,
                          pistolsHolderTransform, grenadesHolderTransform, sniperHolderTransform, mainRig,
                          leftHandController, rightHandController, shotIdleClip))
};

}
