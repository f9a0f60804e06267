/*
 * Blends a gun's model and the hands on it between carried, running and aiming poses. PlaceGun
 * finds the holders and hangs the gun on the body. In each UpdateHandRig the blend weights, the
 * recoil and the sideways shift move first, then the model is placed from them, then the hands.
 * Poses without a holder fall back to another pose, so a template may mark only some of them. All
 * movement is stepped by frame time and depends on the state left by the frame before.
 */
#include "game/world/weapons/PoseAdjustableGunBehavior.h"

#include "engine/core/Time.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

void PoseAdjustableGunBehavior::Init(CharacterBehaviour* character, WeaponData* newWeapon) {
    BaseGunBehavior::Init(character, newWeapon);
    // Some kinds hang elsewhere for some weapons, which are known only now.
    PlaceGun(ResolveGraphicsForRig());
    // Another weapon starts lowered and at rest, without the recoil or shift of the one before.
    aimBlend = locomotionBlend = recoilOffset = aside = wantedAside = 0;
}

void PoseAdjustableGunBehavior::PlaceGun(BaseCharacterGraphics* characterGraphics) {
    // This runs even without graphics, so the poses are known for a gun that hangs nowhere yet.
    FindHolders();
    if (!characterGraphics) return;
    SceneObject* holder = GetWeaponHolderTransform(*characterGraphics);
    // A body without a special place for this kind falls back to its general weapons transform.
    HangOn(holder ? holder : characterGraphics->WeaponsTransform());
}

// ---- holders ----

void PoseAdjustableGunBehavior::FindHolders() {
    auto find = [this](Ref<SceneObject>& holder, const char* pose, const char* name) {
        if (!holder) holder = FindByName(pose, name);
    };
    // An unnamed model is taken to be the first child, so the order of the children matters in
    // such a template.
    if (!modelTransform && Object().ChildCount() > 0) modelTransform = &Object().Child(0);
    // The place is recorded only on the first call. PlaceGun runs again from Init, and by then
    // PlaceModel may have moved the model, so a second reading could store a pose instead of the
    // authored place.
    if (modelTransform && !hasHolders)
        authoredPlace = {modelTransform->LocalPosition(), modelTransform->LocalRotation()};
    hasHolders = true;
    find(idleModelHolder, "Idle", "Model Holder");
    find(moveModelHolder, "Move", "Model Holder");
    find(aimModelHolder, "Aim", "Model Holder");
    find(idleLeftHandHolder, "Idle", "Left Hand Holder");
    find(idleRightHandHolder, "Idle", "Right Hand Holder");
    find(moveLeftHandHolder, "Move", "Left Hand Holder");
    find(moveRightHandHolder, "Move", "Right Hand Holder");
}

SceneObject* PoseAdjustableGunBehavior::FindByName(const char* pose, const char* holder) const {
    return Object().FindDeep(fmt::format("{} {}", pose, holder));
}

// ---- poses ----

bool PoseAdjustableGunBehavior::IsRaised() const { return Hero() && Hero()->IsCloseEnemyFound() && CanShoot(); }

float PoseAdjustableGunBehavior::Approach(float blend, bool isOn, float duration) {
    constexpr float Shortest = 0.001f;
    // With a duration of 0.18 s and frames of 0.02 s, each step is about 0.11 and the whole way
    // takes nine or ten frames. A duration near zero would divide by almost nothing, so a fixed
    // speed of 10 a second takes over.
    float step = duration > Shortest ? Time::Delta() / duration : Time::Delta() * 10;
    return MoveTowards(blend, isOn ? 1.0f : 0.0f, step);
}

void PoseAdjustableGunBehavior::UpdateAimBlend(bool isRaised) {
    aimBlend = Approach(aimBlend, isRaised, aimTransitionDuration);
}

void PoseAdjustableGunBehavior::UpdateHandRig() {
    const auto& [left, right] = activeHolderData;
    // Only the right hand is required, so guns for one hand are posed too. Without it the blends
    // stand still as well.
    if (!rightHandRigController || !right) return;
    bool isRaised = IsRaised();
    UpdateAimBlend(isRaised);
    // Raising the gun also fades out the running pose, even if the hero keeps moving.
    locomotionBlend =
        Approach(locomotionBlend, !isRaised && Hero() && Hero()->IsMoving(), locomotionTransitionDuration);
    // With the default values a kick of 0.045 m at 0.6 m a second is gone after 0.075 s.
    recoilOffset = MoveTowards(recoilOffset, 0, recoilRecoverSpeed * Time::Delta());
    constexpr float SpeedAside = 4;
    // Lowering the gun drops the wish to hold it aside; the shift itself then glides back rather
    // than jumping.
    if (!isRaised) wantedAside = 0;
    aside = MoveTowards(aside, wantedAside, SpeedAside * Time::Delta());

    // The model goes before the hands, because a hand holder that hangs under it must have its new
    // position when it is read.
    PlaceModel();
    PlaceHand(*rightHandRigController, idleRightHandHolder, moveRightHandHolder, *right, rightHandExtraRotation);
    bool isTwoHanded = leftHandRigController && left;
    if (isTwoHanded)
        PlaceHand(*leftHandRigController, idleLeftHandHolder, moveLeftHandHolder, *left, leftHandExtraRotation);
    if (BaseCharacterGraphics* graphics = ResolveGraphicsForRig()) {
        graphics->SetHandIKState(isTwoHanded, true);
        graphics->EnableMainRig();
    }
}

Vector3 PoseAdjustableGunBehavior::Aside() const { return Hero() ? Hero()->Object().Right() * aside : Vector3::Zero; }

PoseAdjustableGunBehavior::Place PoseAdjustableGunBehavior::Blend(const Place& idle, const Place& move,
                                                                  const Place& aim) const {
    // Idle and running are mixed first and aiming is laid over the result, so at aimBlend 1 the
    // running pose no longer shows. With both blends at 0.5 the position is a quarter idle, a
    // quarter running and half aiming.
    return {Lerp(Lerp(idle.position, move.position, locomotionBlend), aim.position, aimBlend),
            Slerp(Slerp(idle.rotation, move.rotation, locomotionBlend), aim.rotation, aimBlend)};
}

void PoseAdjustableGunBehavior::PlaceModel() {
    // The places are in the parent's space, and PlaceOf uses the parent without a check of its
    // own.
    if (!modelTransform || !modelTransform->Parent()) return;
    Place idle = PlaceOf(idleModelHolder, authoredPlace);
    // A missing running or aiming holder takes the idle place, which itself may be the authored
    // one.
    Place place = Blend(idle, PlaceOf(moveModelHolder, idle), PlaceOf(aimModelHolder, idle));
    // The kick goes backwards along the blended direction of the gun, not along that of its
    // parent.
    modelTransform->SetLocalPosition(place.position - place.rotation * Vector3::Forward * recoilOffset);
    modelTransform->SetLocalRotation(place.rotation);
    // The shift is in world metres, so it comes after the local place. It doesn't add up over
    // frames, since the local position is written anew each time.
    modelTransform->SetPosition(modelTransform->Position() + Aside());
}

// In the space of the model's parent.
PoseAdjustableGunBehavior::Place PoseAdjustableGunBehavior::PlaceOf(const Ref<SceneObject>& modelHolder,
                                                                    const Place& otherwise) const {
    if (!modelHolder) return otherwise;
    const SceneObject& parent = *modelTransform->Parent();
    // Multiplying by the inverse takes the parent's rotation out of the holder's world rotation.
    return {parent.WorldToLocal(modelHolder->Position()), parent.Rotation().Inverse() * modelHolder->Rotation()};
}

void PoseAdjustableGunBehavior::PlaceHand(SceneObject& hand, const Ref<SceneObject>& idle, const Ref<SceneObject>& move,
                                          SceneObject& aim, Vector3 extraRotation) {
    auto placeOf = [=](const SceneObject& holder) {
        return Place{holder.Position(), Quaternion::Euler(holder.EulerAngles() + extraRotation)};
    };
    // A hand without an idle holder uses the aiming one, and without a running holder the idle
    // one. These places are in world space, unlike those of the model.
    Place aimed = placeOf(aim), idling = idle ? placeOf(*idle) : aimed;
    Place place = Blend(idling, move ? placeOf(*move) : idling, aimed);
    hand.SetPositionAndRotation(place.position, place.rotation);
}

}
