/*
 * Renders a clone of a weapon into a picture on a page and lets a finger turn it. Show clears the
 * last preview, then builds the clone, the camera and the drag callbacks. The callbacks and Turn
 * share the angles and the speed; each frame Turn updates them, UpdateCameraTransform places the
 * camera from them, and the picture is drawn. The gun itself stays still, so its bounds are
 * measured once.
 */
#include "game/interface/widgets/WeaponModelShowController.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/PointerTrigger.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponModelShowController)

namespace {

constexpr Vector3 FarFromEverything{0, 1000, 0};

// A gun that is only looked at: nothing on it shoots, falls or smokes.
void KeepOnlyLooks(SceneObject& gun) {
    // Inactive objects are included because the clone still hangs under a sleeping pivot. The
    // second test switches particle systems off even where they pass for renderers.
    for (auto* component : gun.GetComponentsInChildren<Component>(Include::Inactive))
        if (!dynamic_cast<Renderer*>(component) || dynamic_cast<ParticleSystem*>(component))
            component->SetEnabled(false);
}

}

void WeaponModelShowController::Show(const SceneObject& weaponTemplate) {
    Clear();
    // The old gun is gone by now, so without a picture or with a negative layer nothing is shown.
    if (!previewRawImage || ModelPicture::Layer() < 0) return;
    CreatePivotAndInstance(weaponTemplate);
    CreateCamera();
    SetupDragEvents();
    // Without this the new gun would inherit the angle and the fling of the one before.
    turned = dragVelocity = {};
    isDragging = false;
}

void WeaponModelShowController::CreatePivotAndInstance(const SceneObject& weaponTemplate) {
    weaponPivot = &SceneObject::Create("WeaponPreviewPivot");
    weaponPivot->SetPosition(FarFromEverything);
    // It wakes only after everything on it has been switched off.
    weaponPivot->SetActive(false);
    SceneObject& gun = Clone(weaponTemplate, weaponPivot.Get());
    gun.SetLocalPosition({});
    gun.SetLocalEulerAngles(initialWeaponLocalEuler);
    // Covers a template that is itself inactive. The gun still sleeps, because its pivot does.
    gun.SetActive(true);
    KeepOnlyLooks(gun);
    ModelPicture::MoveToLayer(gun);
    weaponPivot->SetActive(true);
    // Measured after the pivot is in place, since the camera takes the centre as a position in the
    // world.
    bounds = ModelPicture::BoundsOf(gun);
}

void WeaponModelShowController::CreateCamera() {
    Camera& camera = ModelPicture::MakeCamera("WeaponPreviewCamera", nullptr);
    camera.SetFieldOfView(cameraFov);
    camera.SetPlanes(cameraNearClip, cameraFarClip);
    if (addFillLight) ModelPicture::AddFillLight(camera, "FillLight", {30, -30, 0}, fillLightIntensity);
    previewCamera = &camera;
    picture.Show(*previewRawImage, camera, previewRawImage->Transform().Size());
}

void WeaponModelShowController::SetupDragEvents() {
    auto& trigger = previewRawImage->Object().GetOrAddComponent<PointerTrigger>();
    trigger.Clear();
    trigger.Add(PointerEventKind::BeginDrag, [this](const PointerEvent&) { isDragging = true; });
    trigger.Add(PointerEventKind::Drag, [this](const PointerEvent& event) {
        constexpr float ShortestFrame = 0.001f;
        Vector2 degrees = event.movement * degreesPerPixel;
        turned += degrees;
        // With 0.4 degrees per pixel, 10 pixels in a frame of 0.02 s are 4 degrees, or 200 degrees
        // a second. The lower limit on the frame time keeps the division finite when the delta is
        // zero.
        dragVelocity = degrees * (1 / std::max(Time::UnscaledDelta(), ShortestFrame));
    });
    trigger.Add(PointerEventKind::EndDrag, [this](const PointerEvent&) {
        isDragging = false;
        lastDragTime = Time::UnscaledNow();
    });
}

void WeaponModelShowController::OnAfterFrame() {
    if (!previewCamera) return;
    // Unscaled, so that the gun goes on turning while game time is paused.
    Turn(Time::UnscaledDelta());
    UpdateCameraTransform();
    picture.FollowImageSize();
    picture.Draw();
}

void WeaponModelShowController::Turn(float seconds) {
    constexpr float LongestFling = 2, SlowestFling = 0.5f;
    if (isDragging) {
        // The callback has already turned the gun. Forgetting the speed here means that a finger
        // which rests before it lifts leaves no fling.
        dragVelocity = {};
        return;
    }
    bool isFlung = std::abs(dragVelocity.x) > SlowestFling || std::abs(dragVelocity.y) > SlowestFling;
    // A fling lasts until both axes have slowed to 0.5 degrees a second or two seconds have passed
    // since release; then the idle rotation takes over.
    if (isFlung && Time::UnscaledNow() - lastDragTime < LongestFling) {
        turned += dragVelocity * seconds;
        // At a decay of 5 and a frame of 0.02 s the speed keeps nine tenths, so 200 becomes 180.
        // The clamp makes a frame longer than 0.2 s stop the fling instead of reversing it.
        dragVelocity = dragVelocity * (1 - Clamp01(seconds * dragDecaySpeed));
    } else {
        turned.x += idleRotateSpeed * seconds;
        dragVelocity = {};
    }
}

void WeaponModelShowController::UpdateCameraTransform() {
    constexpr float SmallestRadius = 0.05f, BeyondNearClip = 0.1f;
    constexpr float MostOfHeight = 0.74f;  // pistols are nearly as high as they are long
    Vector3 aim = weaponPivot->Position();
    float distance = cameraDistance;
    if (bounds) {
        float radius = std::max({bounds->extents.x, bounds->extents.y, bounds->extents.z, SmallestRadius});
        aim = bounds->center + Vector3::Up * (radius * verticalBias);
        float wholeInView = bounds->extents.y / (MostOfHeight * std::tan(cameraFov / 2 * DegreesToRadians));
        // The largest of three needs wins. With half-sizes of 0.3 in length and height, the size
        // asks for 0.66 but the height for about 1.51 at a 30 degree view, so 1.51 is used. The
        // last term keeps the aim beyond the near plane.
        distance = std::max({radius * cameraDistance, wholeInView, cameraNearClip + BeyondNearClip});
    }
    Quaternion around = Quaternion::AngleAxis(turned.x, Vector3::Up);
    // The camera stands back from the aim along its turned view. The tilt rolls it about that same
    // line, so it does not shift the position.
    previewCamera->Object().SetPositionAndRotation(aim - around * Vector3::Forward * distance,
                                                   around * Quaternion::AngleAxis(turned.y, Vector3::Forward));
}

void WeaponModelShowController::Clear() {
    // The trigger stays on the picture after the gun has gone, and its callbacks hold this object,
    // so they are taken off here.
    if (previewRawImage)
        if (auto* trigger = previewRawImage->GetComponent<PointerTrigger>()) trigger->Clear();
    picture.Clear();
    if (previewCamera) Destroy(&previewCamera->Object());
    if (weaponPivot) Destroy(weaponPivot.Get());
    bounds.reset();
}

}
