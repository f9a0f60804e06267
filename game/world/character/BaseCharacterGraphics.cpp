/*
 * Prepares a character's animator, hand constraints and ragdoll, and then drives them through
 * shooting, recoil, jumping and falling. Init finds the animator, fills in missing rig parts,
 * looks up the shooting layer and only then hands the skeleton to the ragdoll. The main rig's
 * weight decides whether the hands hold on to the gun at all, while the weight of each hand comes
 * from its own switch and scale. A fall takes over the position of the whole object until
 * DisableRagdoll puts everything back.
 */
#include "game/world/character/BaseCharacterGraphics.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterAnimationHandler.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A kick of 10 degrees is gone after a quarter of a second.
constexpr float RecoilRecoverySpeed = 40;  // degrees a second
constexpr float FallSeconds = 0.45f;       // in real time: the next page opens a moment later

bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
    // Setting bit 0x20 turns ASCII capitals into small letters, which is enough for ids in plain
    // Latin letters.
    auto equal = [](char a, char b) { return (a | 0x20) == (b | 0x20); };
    return std::ranges::search(text, part, equal).begin() != text.end();
}

SceneObject* FirstOf(const Ref<SceneObject>& a, const Ref<SceneObject>& b, const Ref<SceneObject>& c) {
    // Gives null if none of the three is set.
    return a ? a.Get() : b ? b.Get() : c.Get();
}

void Bend(const Ref<SceneObject>& bone, float degrees) {
    if (bone) bone->SetLocalRotation(bone->LocalRotation() * Quaternion::AngleAxis(-degrees, Vector3::Right));
}

}

void BaseCharacterGraphics::Init(CharacterBehaviour* hero) {
    characterBehaviour = hero;
    // Without an animator nothing below can work, as the rig and the ragdoll both start from it. A
    // missing controller only gets a warning, and the setup goes on.
    if (!FindAnimator())
        return Log::Warning(
            "[BaseCharacterGraphics] characterAnimator 未赋值且子物体中未找到 Animator，角色将不会播放动画。");
    if (!characterAnimator->Controller())
        Log::Warning("[BaseCharacterGraphics] Animator 的 Controller 未赋值，角色将不会播放动画。");
    PrepareAnimatorAndRigForUiShowcase();
    ragdoll.Init(characterAnimator->Object());
    if (auto* handler = characterAnimator->GetComponent<CharacterAnimationHandler>()) handler->Inititalise(hero);
}

void BaseCharacterGraphics::PrepareAnimatorAndRigForUiShowcase() {
    // Checked again here because this method is also called without Init.
    if (!FindAnimator()) return;
    ResolveRigReferences();
    CacheUpperBodyBones();
    // Has to come before BeginShooting, which plays this state.
    if (shotIdleClip) characterAnimator->SetOverride("Shot Idle", shotIdleClip.Get());
    shootingLayer = characterAnimator->FindLayer("Shooting");
    // Models name the layer in one of two ways. If neither is found the index stays negative, and
    // the shooting methods then do nothing.
    if (shootingLayer < 0) shootingLayer = characterAnimator->FindLayer("Shooting Layer");
    EnableMainRig();
    BeginShooting();
}

bool BaseCharacterGraphics::FindAnimator() {
    // An animator that was assigned beforehand is kept, and inactive children are searched as
    // well.
    if (!characterAnimator) characterAnimator = GetComponentInChildren<Animator>(Include::Inactive);
    return bool(characterAnimator);
}

void BaseCharacterGraphics::CacheUpperBodyBones() {
    // Bones the skeleton lacks stay null, and Bend skips them.
    spineBone = characterAnimator->Bone(HumanBone::Spine);
    chestBone = characterAnimator->Bone(HumanBone::Chest);
    upperChestBone = characterAnimator->Bone(HumanBone::UpperChest);
}

// ---- holders ----

SceneObject* BaseCharacterGraphics::ResolveRangeGunParentTransform(std::string_view weaponId) const {
    // An id such as "HeavyPistol" goes to the pistol holder if the model has one. All others, and
    // pistols on models without it, share the shotgun holder or else the plain one.
    if (pistolsHolderTransform && ContainsIgnoringCase(weaponId, "pistol")) return pistolsHolderTransform.Get();
    return FirstOf(shootGunHolderTransform, weaponsTransform, nullptr);
}

SceneObject* BaseCharacterGraphics::ResolveGrenadeParentTransform() const {
    return FirstOf(grenadesHolderTransform, shootGunHolderTransform, weaponsTransform);
}

SceneObject* BaseCharacterGraphics::ResolveSniperParentTransform() const {
    return FirstOf(sniperHolderTransform, shootGunHolderTransform, weaponsTransform);
}

// ---- hands ----

void BaseCharacterGraphics::ResolveRigReferences() {
    for (HandConstraint* constraint : GetComponentsInChildren<HandConstraint>(Include::Inactive)) {
        const std::string& name = constraint->Object().Name();
        // References that are already set win, and otherwise the first constraint with a fitting
        // name is taken.
        if (!leftHandRig && name.find("Left") != std::string::npos) leftHandRig = constraint;
        else if (!rightHandRig && name.find("Right") != std::string::npos) rightHandRig = constraint;
    }
    if (!mainRig) mainRig = GetComponentInChildren<HandRig>(Include::Inactive);
    if (!leftHandController && leftHandRig) leftHandController = leftHandRig->Target();
    if (!rightHandController && rightHandRig) rightHandController = rightHandRig->Target();
    // Fills only what is still empty after the search above. The hands are hung on the chest last,
    // because their targets have to be known by then.
    FindRigsByName();
    HangHandsOnChest();
}

// The guns hang there, too: what the animation does with the chest after they were placed, it does with both.
void BaseCharacterGraphics::HangHandsOnChest() {
    SceneObject* chest = characterAnimator->Bone(HumanBone::Chest);
    if (!chest) return;
    for (SceneObject* target : {GetLeftHandRigTarget(), GetRightHandRigTarget()})
        if (target) target->SetParent(chest);
}

void BaseCharacterGraphics::FindRigsByName() {
    SceneObject* main = Object().FindDeep("Main Rig");
    SceneObject* left = Object().FindDeep("Left Hand Rig");
    SceneObject* right = Object().FindDeep("Right Hand Rig");
    // Works only if all three objects are there; a figure with just some of them is left as it is.
    if (!main || !left || !right) return;
    if (!mainRig) mainRig = &main->GetOrAddComponent<HandRig>();
    // The controllers come before the constraints, since EnsureTwoBoneIK takes its target from
    // them.
    if (!leftHandController) leftHandController = left->FindChild("Controller");
    if (!rightHandController) rightHandController = right->FindChild("Controller");
    if (!leftHandRig) leftHandRig = EnsureTwoBoneIK(left, true);
    if (!rightHandRig) rightHandRig = EnsureTwoBoneIK(right, false);
}

Ref<HandConstraint> BaseCharacterGraphics::EnsureTwoBoneIK(SceneObject* rig, bool isLeft) {
    SceneObject* upperArm = characterAnimator->Bone(isLeft ? HumanBone::LeftUpperArm : HumanBone::RightUpperArm);
    SceneObject* lowerArm = characterAnimator->Bone(isLeft ? HumanBone::LeftLowerArm : HumanBone::RightLowerArm);
    SceneObject* hand = characterAnimator->Bone(isLeft ? HumanBone::LeftHand : HumanBone::RightHand);
    auto& constraint = rig->GetOrAddComponent<HandConstraint>();
    // The arm is set only when all three bones exist, but the target is set either way.
    if (upperArm && lowerArm && hand) constraint.SetArm(upperArm, lowerArm, hand);
    constraint.SetTarget(isLeft ? leftHandController.Get() : rightHandController.Get());
    return &constraint;
}

SceneObject* BaseCharacterGraphics::GetLeftHandRigTarget() const {
    // The constraint's own target comes first, because that is what the hand really follows. The
    // controller stands in when there is no constraint or it has no target.
    return leftHandRig && leftHandRig->Target() ? leftHandRig->Target() : leftHandController.Get();
}

SceneObject* BaseCharacterGraphics::GetRightHandRigTarget() const {
    return rightHandRig && rightHandRig->Target() ? rightHandRig->Target() : rightHandController.Get();
}

float BaseCharacterGraphics::ResolveHandRigWeight(bool enabled, float weightScale) {
    return enabled ? Clamp01(weightScale) : 0;
}

void BaseCharacterGraphics::SetHandIKState(bool leftEnabled, bool rightEnabled) {
    // The switches are remembered, so that EnableMainRig can apply them again after the scales
    // have changed.
    leftHandIKEnabled = leftEnabled;
    rightHandIKEnabled = rightEnabled;
    if (leftHandRig) leftHandRig->SetWeight(ResolveHandRigWeight(leftHandIKEnabled, leftHandIKWeightScale));
    if (rightHandRig) rightHandRig->SetWeight(ResolveHandRigWeight(rightHandIKEnabled, rightHandIKWeightScale));
}

void BaseCharacterGraphics::SetHandIKWeightScale(float leftScale, float rightScale) {
    leftHandIKWeightScale = Clamp01(leftScale);
    rightHandIKWeightScale = Clamp01(rightScale);
    // Applies the new scales through SetHandIKState. With scales of 0.5 and 1 and the right hand
    // switched off, the weights become 0.5 and 0. It also brings the main rig back to full weight,
    // which Jump had set to 0.
    EnableMainRig();
}

void BaseCharacterGraphics::EnableMainRig() {
    SetRigWeight(1);
    SetHandIKState(leftHandIKEnabled, rightHandIKEnabled);
}

void BaseCharacterGraphics::SetRigWeight(float weight) {
    if (mainRig) mainRig->SetWeight(weight);
}

// ---- animation ----

void BaseCharacterGraphics::SetShootingAnimation(AnimationClip* clip) {
    // A null clip changes nothing, so the shot set before stays.
    if (clip && characterAnimator) characterAnimator->SetOverride("Shot", clip);
}

void BaseCharacterGraphics::ApplyWeaponUpperBodyAnimationOverrides(const BaseGunBehavior* gun) {
    if (!gun || !characterAnimator) return;
    SetShootingAnimation(gun->GetShootAnimationClip());
    AnimationClip* idle = gun->GetShotIdleAnimationClip();
    // Unlike the shot, the idle pose falls back to the character's own clip when the gun has none.
    characterAnimator->SetOverride("Shot Idle", idle ? idle : shotIdleClip.Get());
    // The last gun's replacements are taken back first. Otherwise a clip that the new gun doesn't
    // replace would keep moving as the old gun wanted.
    for (const std::string& clip : replacedMovementClips) characterAnimator->SetOverride(clip, nullptr);
    replacedMovementClips.clear();
    for (const auto& pair : gun->GetMovementClipOverridePairs()) {
        if (!pair.sourceClipInAnimator || !pair.replacementClip) continue;
        // The name of the source clip is noted down, so that the next gun can undo this.
        replacedMovementClips.push_back(pair.sourceClipInAnimator->Name());
        characterAnimator->SetOverride(replacedMovementClips.back(), pair.replacementClip.Get());
    }
}

void BaseCharacterGraphics::EnsureShootingLayerForMovement() {
    if (!characterAnimator || shootingLayer < 0) return;
    characterAnimator->SetLayerWeight(shootingLayer, 1);
    const std::string& state = characterAnimator->CurrentState(shootingLayer);
    // A shot that is running may finish; only some other state is replaced by the idle pose.
    // BeginShooting, in contrast, starts the idle pose over in any case.
    if (state != "Shot" && state != "Shot Idle") characterAnimator->Play("Shot Idle", shootingLayer);
}

void BaseCharacterGraphics::BeginShooting() {
    if (!characterAnimator || shootingLayer < 0) return;
    characterAnimator->SetLayerWeight(shootingLayer, 1);
    characterAnimator->Play("Shot Idle", shootingLayer);
}

void BaseCharacterGraphics::OnShoot() {
    if (characterAnimator && shootingLayer >= 0) characterAnimator->Play("Shot", shootingLayer);
}

void BaseCharacterGraphics::PlayHitAnimation() {
    if (characterAnimator) characterAnimator->SetTrigger("Hit");
}

void BaseCharacterGraphics::PlayUpperBodyShootRecoil(float recoilAngle) {
    // Kicks don't add up: 4 degrees on top of a remaining 6 leave it at 6, while 8 would raise it
    // to 8.
    upperBodyShootRecoilAngle = std::max(upperBodyShootRecoilAngle, recoilAngle);
}

void BaseCharacterGraphics::OnAfterFrame() {
    // Bend turns the bones from where they are now, so this counts on the animation having written
    // a fresh pose in the frame. Without that the turns would pile up.
    if (upperBodyShootRecoilAngle <= 0.001f) return;
    Bend(spineBone, upperBodyShootRecoilAngle * 0.2f);
    // The shares are 0.2, 0.35 and 0.45, so 10 degrees become 2, 3.5 and 4.5. Without an upper
    // chest the chest takes half of its share too, and the same kick gives 2 and 5.75.
    Bend(chestBone, upperBodyShootRecoilAngle * (upperChestBone ? 0.35f : 0.575f));
    Bend(upperChestBone, upperBodyShootRecoilAngle * 0.45f);
    upperBodyShootRecoilAngle = std::max(upperBodyShootRecoilAngle - RecoilRecoverySpeed * Time::Delta(), 0.0f);
}

void BaseCharacterGraphics::Jump() {
    if (characterAnimator) characterAnimator->SetTrigger("Jump");
    SetRigWeight(0);
}

void BaseCharacterGraphics::EnableRig() { SetRigWeight(1); }

void BaseCharacterGraphics::Grunt() {
    if (characterAnimator) characterAnimator->SetTrigger("Grunt");
}

void BaseCharacterGraphics::PlayBounceAnimation() { StartRoutine(Bounce()); }

Routine BaseCharacterGraphics::Bounce() {
    co_await Motion::Play(0.4f,
                          [this](float part) { Object().SetLocalScale(Lerp(0.6f, 1, Motion::EaseOutBack(part))); });
}

void BaseCharacterGraphics::PlayUpgradeParticle() {
    ParticlesController::PlayParticle("Upgrade")
        .SetPosition(Object().Position() + Vector3{0, -0.25f, -0.25f})
        .SetScale(Vector3::One * 5);
}

// ---- the fall ----

void BaseCharacterGraphics::EnableRagdoll() {
    // The hands are let go and the gun is hidden before he tips over, so neither holds the arms
    // during the fall.
    SetRigWeight(0);
    SetGunActive(false);
    // An earlier fall would otherwise go on writing the same position and rotation.
    fall.Stop();
    fall = StartRoutine(FallOver());
}

// On his back, with his face to the camera. The limbs go limp when he lies.
Routine BaseCharacterGraphics::FallOver() {
    constexpr float hop = 0.5f;
    const Vector3 toMiddle{0.8f, 0.35f, 0};  // from where his feet stood to where they lie
    const Quaternion lying = Quaternion::LookRotation({0.1f, 0.8f, -0.6f}, {-1, 0.15f, 0});
    if (characterAnimator) characterAnimator->CrossFade("Fall", 0.02f);
    Vector3 start = Object().Position();
    Quaternion standing = Object().Rotation();
    co_await Motion::PlayUnscaled(FallSeconds, [=, this](float part) {
        // Tilt starts slowly and speeds up like something that topples, while the hop is a
        // parabola that is zero at both ends. At half time the tilt is 0.25 and the hop is at its
        // full 0.5; at the end only the shift to the middle remains.
        float tilt = part * part;
        Object().SetPositionAndRotation(start + toMiddle * tilt + Vector3::Up * (4 * hop * part * (1 - part)),
                                        Slerp(standing, lying, tilt));
    });
    // The order matters: an animator that still runs would write over the bones that physics moves
    // from the next line on.
    if (characterAnimator) characterAnimator->SetEnabled(false);
    ragdoll.Activate();
}

void BaseCharacterGraphics::DisableRagdoll() {
    // Comes first, since a fall still under way would go on moving him and make him limp again at
    // its end.
    fall.Stop();
    ragdoll.Disable();
    Object().SetActive(true);
    // Undoes the shift and tilt of the fall. The model is expected to sit at its parent's origin,
    // without a turn of its own.
    Object().SetLocalPosition(Vector3::Zero);
    Object().SetLocalRotation(Quaternion::Identity);
    SetRigWeight(1);
    SetGunActive(true);
    if (characterAnimator) {
        // Switched on before any state is played. The shooting layer follows last, through
        // BeginShooting.
        characterAnimator->SetEnabled(true);
        characterAnimator->Play("None");
    }
    BeginShooting();
}

void BaseCharacterGraphics::SetGunActive(bool active) {
    // A model on show has no hero, and a hero may have no weapon yet; both cases are passed over.
    if (characterBehaviour && characterBehaviour->Weapon()) characterBehaviour->Weapon()->Object().SetActive(active);
}

}
