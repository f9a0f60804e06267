/*
 * Shows the hero on the equipment page holding his selected gun, keeps him in an idle pose and
 * lets drags turn him or the camera. OnEnabled puts up the present weapon; later changes arrive
 * through NewWeaponSelected or are noticed by the comparison in OnAfterFrame. These paths meet in
 * ShowPresentWeapon, which replaces the gun only when its index or data differ and otherwise just
 * renews the pose. OnDisabled destroys the gun, so the next enabling builds a new one.
 */
#include "game/pages/equipment/InventoryRoleShowHeroController.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerTrigger.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(InventoryRoleShowHeroController)

// ---- life ----

void InventoryRoleShowHeroController::OnCreated() {
    auto findRect = [this](const char* name) {
        SceneObject* child = Object().FindChild(name);
        return child ? RectTransform::Of(*child) : nullptr;
    };
    // Parts already assigned are kept; the search by name only fills gaps and may find nothing, so
    // later code checks both for null.
    if (!rotateRoot) rotateRoot = findRect("heroRoot");
    if (!dragArea) dragArea = findRect("click");
    // The rest position that drags are measured from and that OnEnabled returns to when the camera
    // orbits.
    if (rotateRoot) initialRotateRootLocalRotation = rotateRoot->Object().LocalRotation();
    if (useRenderTexturePreview && ModelPicture::Layer() < 0)
        Log::Warning(
            "[InventoryRoleShowHeroController] 未找到 Layer「InventoryPreview」，请在图层表中添加。将无法使用 "
            "RenderTexture 预览。");
    if (!inventoryPreviewNoOutlineShader.empty()) outlineRemoval.UseShader(inventoryPreviewNoOutlineShader);
    if (dragArea) ListenForDrags(dragArea->Object());
    ApplyUiDepthAndSiblingOrder();
}

void InventoryRoleShowHeroController::ApplyUiDepthAndSiblingOrder() {
    if (moveToFirstSiblingForUiOverlap) Object().MoveToFront();
    if (!useNestedCanvasLowerSorting) return;
    // A canvas of its own lets the hero be sorted apart from the canvas around him.
    auto& canvas = Object().GetOrAddComponent<Canvas>();
    canvas.SetOwnOrder(true);
    canvas.SetOrder(nestedCanvasSortingOrder);
}

void InventoryRoleShowHeroController::OnEnabled() {
    if (moveToFirstSiblingForUiOverlap) Object().MoveToFront();
    WeaponsController::NewWeaponSelected.Add(this, &InventoryRoleShowHeroController::OnWeaponSelectionChanged);
    reinforceRemaining = reinforcePoseFrames;
    // Has to be settled before ShowPresentWeapon below, because MakeShowcaseGun picks the gun's
    // layer by it. Stays false if the preview was not wanted or could not begin.
    rtPreviewStarted = useRenderTexturePreview && BeginRenderTexturePreview();
    InvalidateFraming();
    // In this mode drags move the camera and not the hero, so he starts from his first rotation.
    // Otherwise his last turn is kept.
    if (OrbitsCamera()) {
        spinY = 0;
        rotateRoot->Object().SetLocalRotation(initialRotateRootLocalRotation);
    }
    ShowPresentWeapon();
}

void InventoryRoleShowHeroController::OnDisabled() {
    WeaponsController::NewWeaponSelected.RemoveAll(this);
    reinforceRemaining = pendingPreviewRenderWarmupFrames = 0;
    // Gives the hands back their full weight, which the showcase had replaced with its preview
    // weights.
    SetHandWeights(1, 1);
    lastShowcaseWeaponIndex = {};
    ClearShowcaseWeapon();
    EndRenderTexturePreview();
}

// The handlers sit on other objects and hold a pointer to this one, so they must go before it
// does.
void InventoryRoleShowHeroController::OnDestroyed() {
    if (dragArea) StopListening(dragArea->Object());
    if (previewRawImage) StopListening(previewRawImage->Object());
}

void InventoryRoleShowHeroController::OnFrame() {
    if (showcaseGun) showcaseGun->UpdateHandRig();
}

void InventoryRoleShowHeroController::OnAfterFrame() {
    if (!cachedGraphics) CacheAnimatorRefs();
    // Catches changes of the weapon slots that come without a NewWeaponSelected event.
    if (cachedGraphics && ResolveShowcaseWeaponIndex() != lastShowcaseWeaponIndex) ShowPresentWeapon();
    // For a number of frames after enabling or a new gun the pose is set again, so that nothing
    // else changes it meanwhile. With fades off this renews parameters and layer weights but
    // starts no state. A count of 3 covers three frames, and the fourth leaves the pose alone.
    if (reinforceRemaining > 0) {
        --reinforceRemaining;
        ApplyShowcaseAnimation(crossFadeDuration, Fades::Off);
    }
    // Last, so that the picture is taken after this frame's gun and pose are in place.
    if (rtPreviewStarted) RenderPreview();
}

// ---- his gun ----

int InventoryRoleShowHeroController::ResolveShowcaseWeaponIndex() {
    WeaponsController::EnsureWeaponsInitialized();
    int slot = WeaponsController::GetSelectedOrSmallestSelectableHudSlotIndex();
    int index = slot >= 0 ? WeaponsController::GetSelectableWeaponIndexForHudSlot(slot) : -1;
    if (index < 0) index = WeaponsController::GetWeaponArrayIndexFromSmallestVisibleHudSlot();
    return index >= 0 ? index : WeaponsController::GetCurrentGameplayWeaponIndex();
}

// An index outside the list is allowed and leads to the current weapon or, without one, to the
// spawn weapon.
WeaponData* InventoryRoleShowHeroController::ResolveShowcaseWeaponData(int weaponIndex) {
    const auto& weapons = WeaponsController::Weapons();
    if (weaponIndex >= 0 && weaponIndex < static_cast<int>(weapons.size()))
        return weapons[static_cast<std::size_t>(weaponIndex)].Get();
    WeaponData* current = WeaponsController::GetCurrentWeapon();
    return current ? current : WeaponsController::ResolveSpawnWeapon();
}

void InventoryRoleShowHeroController::OnWeaponSelectionChanged() {
    int index = ResolveShowcaseWeaponIndex();
    // The data is compared as well as the index, since the same place in the list can come to hold
    // another weapon.
    bool isShown = showcaseGun && index == lastShowcaseWeaponIndex &&
                   showcaseGun->WeaponDataRef() == ResolveShowcaseWeaponData(index);
    if (IsActiveAndEnabled() && !isShown) ShowPresentWeapon();
}

void InventoryRoleShowHeroController::ShowPresentWeapon() {
    // A new gun has already started its own, separately timed fade, so the pose is applied here
    // only when no gun was made.
    if (!RefreshShowcaseWeapon()) ApplyShowcaseAnimation(crossFadeDuration, Fades::On);
    TryApplyOutlineSuppression();
}

// True only when a new gun was put up. False covers a missing hero, an unchanged weapon and one
// that could not be built.
bool InventoryRoleShowHeroController::RefreshShowcaseWeapon() {
    CacheAnimatorRefs();
    if (!cachedGraphics) return false;
    cachedGraphics->PrepareAnimatorAndRigForUiShowcase();
    SetHandWeights(previewLeftHandIkWeight, previewRightHandIkWeight);
    int index = ResolveShowcaseWeaponIndex();
    WeaponData* weapon = ResolveShowcaseWeaponData(index);
    if (showcaseGun && index == lastShowcaseWeaponIndex && showcaseGun->WeaponDataRef() == weapon) return false;
    // Noted before the gun is built, even if that fails; otherwise OnAfterFrame would see a
    // difference and try again each frame.
    lastShowcaseWeaponIndex = index;
    ClearShowcaseWeapon();
    if (!weapon || !MakeShowcaseGun(*weapon)) return false;
    PlayShowcaseWeaponScalePop();
    // The larger count wins, so a longer run already under way is not cut short.
    reinforceRemaining = std::max(reinforceRemaining, reinforcePoseFrames);
    ApplyShowcaseAnimation(showcaseWeaponSwapShotCrossFade, Fades::On);
    InvalidateFraming();
    pendingPreviewRenderWarmupFrames = std::max(showcaseWeaponSwapRenderWarmupFrames, 0);
    return true;
}

bool InventoryRoleShowHeroController::MakeShowcaseGun(WeaponData& weapon) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    if (!stage || !stage->WeaponTemplate()) return false;
    SceneObject& gun = Clone(*stage->WeaponTemplate());
    gun.SetActive(true);
    ModelPicture::MoveToLayer(gun, rtPreviewStarted ? ModelPicture::Layer() : Layers::Number("UI"));
    showcaseGun = gun.GetComponent<BaseGunBehavior>();
    // A template without gun behaviour is of no use here, so the copy is destroyed and not left in
    // the scene.
    if (!showcaseGun) {
        Destroy(&gun);
        return false;
    }
    showcaseGun->InitCharacter(cachedGraphics.Get());
    cachedGraphics->ApplyWeaponUpperBodyAnimationOverrides(showcaseGun.Get());
    showcaseGun->PlaceGun(cachedGraphics.Get());
    showcaseGun->Init(nullptr, &weapon);
    // Comes after PlaceGun and Init but before the rig update, so that the hands are fitted to the
    // gun's final place.
    if (showcaseGun->IsForBothHands()) gun.SetLocalPosition(shiftForBothHands);
    showcaseGun->UpdateHandRig();
    return true;
}

void InventoryRoleShowHeroController::ClearShowcaseWeapon() {
    // The pop scales the gun from frame to frame, so it ends before the gun goes.
    showcaseWeaponPop.Stop();
    if (!showcaseGun) return;
    showcaseGun->OnGunUnloaded();
    SceneObject& gun = showcaseGun->Object();
    gun.SetActive(false);
    Destroy(&gun);
    showcaseGun = nullptr;
}

void InventoryRoleShowHeroController::PlayShowcaseWeaponScalePop() {
    if (!showcaseWeaponSwapScalePop) return;
    Vector3 scale = showcaseGun->Object().LocalScale();
    // The clamp keeps the gun from starting at nothing or above full size. With a start of 0.6, an
    // eased part of 0 gives 0.6 of the scale and 1 gives all of it; where the easing overshoots to
    // 1.1, the gun briefly reaches 0.6 + 0.4 * 1.1 = 1.04.
    float start = Clamp(showcaseWeaponSwapPopStartScale, 0.05f, 1);
    showcaseWeaponPop =
        StartRoutine(Motion::PlayUnscaled(showcaseWeaponSwapPopDuration, [this, scale, start](float part) {
            if (showcaseGun)
                showcaseGun->Object().SetLocalScale(scale * (start + (1 - start) * Motion::EaseOutBack(part)));
        }));
}

// ---- his pose ----

void InventoryRoleShowHeroController::CacheAnimatorRefs() {
    if (!rotateRoot) return;
    cachedGraphics = rotateRoot->GetComponentInChildren<CharacterGraphics>(Include::Inactive);
    cachedAnimator = cachedGraphics ? cachedGraphics->CharacterAnimator() : nullptr;
    if (!cachedAnimator) cachedAnimator = rotateRoot->GetComponentInChildren<Animator>(Include::Inactive);
}

void InventoryRoleShowHeroController::SetHandWeights(float left, float right) {
    if (cachedGraphics) cachedGraphics->SetHandIKWeightScale(left, right);
}

void InventoryRoleShowHeroController::ApplyShowcaseAnimation(float shootingLayerCrossFadeSeconds, Fades fades) {
    if (!cachedAnimator) CacheAnimatorRefs();
    if (!cachedAnimator) return;
    cachedAnimator->SetEnabled(true);
    ApplyIdleParameters();
    // A missing layer or an empty state name is skipped, so a hero without one of the layers still
    // gets the rest of the pose.
    auto show = [&](int layer, const std::string& state, float seconds) {
        if (layer < 0 || state.empty()) return;
        cachedAnimator->SetLayerWeight(layer, 1);
        if (fades == Fades::On) CrossFade(layer, state, seconds);
    };
    if (int hits = cachedAnimator->FindLayer("Hit Layer"); hits >= 0) cachedAnimator->SetLayerWeight(hits, 0);
    show(cachedAnimator->FindLayer("Movement Layer"), "Idle", crossFadeDuration);
    // Two names are tried for this layer, then index 2, but only if the animator has more than two
    // layers.
    int shooting = cachedAnimator->FindLayer("Shooting Layer");
    if (shooting < 0) shooting = cachedAnimator->FindLayer("Shooting");
    if (shooting < 0 && cachedAnimator->LayerCount() > 2) shooting = 2;
    show(shooting, shotIdleStateName, shootingLayerCrossFadeSeconds);
}

// Without the hero's graphics the same rest is approached by setting the animator's parameters
// directly.
void InventoryRoleShowHeroController::ApplyIdleParameters() {
    if (cachedGraphics) return cachedGraphics->ApplyIdleState();
    cachedAnimator->SetFlag("IsRunning", false);
    for (const char* movement : {"Speed", "MovementX", "MovementY"}) cachedAnimator->SetFloat(movement, 0);
}

// A state that is playing or already being blended in is left alone; starting it again on each
// call would make the pose jump back to its beginning.
void InventoryRoleShowHeroController::CrossFade(int layer, const std::string& state, float seconds) {
    bool isThere = cachedAnimator->CurrentState(layer) == state;
    bool isOnItsWay = cachedAnimator->IsInTransition(layer) && cachedAnimator->NextState(layer) == state;
    if (!isThere && !isOnItsWay) cachedAnimator->CrossFade(state, seconds, layer);
}

// ---- turning him ----

void InventoryRoleShowHeroController::ListenForDrags(SceneObject& surface) {
    auto& trigger = surface.GetOrAddComponent<PointerTrigger>();
    // Cleared first, so that listening twice to one surface does not turn him twice per drag.
    trigger.Clear();
    trigger.Add(PointerEventKind::Drag, [this](const PointerEvent& event) { OnDrag(event); });
}

void InventoryRoleShowHeroController::StopListening(SceneObject& surface) {
    if (auto* trigger = surface.GetComponent<PointerTrigger>()) trigger->Clear();
}

void InventoryRoleShowHeroController::OnDrag(const PointerEvent& event) {
    if (!rotateRoot) return;
    float degrees = event.movement.x * degreesPerPixel;
    if (OrbitsCamera()) {
        orbitYawDegrees += degrees;
        return;
    }
    // The turn is summed up and applied to the first rotation each time, so rounding does not
    // build up in the rotation itself. At 0.5 degrees per pixel, drags of 100 and then 20 pixels
    // give 50 and then 60 degrees from the start.
    spinY += degrees;
    rotateRoot->Object().SetLocalRotation(initialRotateRootLocalRotation * Quaternion::AngleAxis(spinY, Vector3::Up));
}

}
