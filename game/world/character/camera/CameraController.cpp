/*
 * Switches between virtual cameras and copies the view of the present one to the real camera after
 * each frame. While nextCamera is set a change is under way: EnableCamera sets it, Blend moves the
 * blended share forward, and Arrive makes it the active camera. OnAfterFrame mixes the two views
 * by that share. Initialise has to run first, since the static methods work on the instance it
 * sets.
 */
#include "game/world/character/camera/CameraController.h"

#include <algorithm>
#include <utility>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/services/GameServices.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CameraController)

void CameraController::Initialise() {
    instance = this;
    GameServices::Register(this);
    mainCamera = GetComponent<Camera>();
    nextCamera = nullptr;
    for (const Ref<VirtualCamera>& camera : virtualCameras) camera->Disable();
    activeCamera = GetCamera(firstCamera);
    if (activeCamera) activeCamera->Activate();
}

VirtualCamera* CameraController::GetCamera(CameraType type) {
    if (instance)
        for (const Ref<VirtualCamera>& camera : instance->virtualCameras)
            if (camera && camera->Type() == type) return camera.Get();
    return nullptr;
}

// ---- from one camera to another ----

CameraBlendSettings* CameraController::FindBlend(CameraType first, CameraType second) {
    auto found = std::ranges::find_if(blendSettings, [=](const CameraBlendSettings& entry) {
        return entry.firstCameraType == first && entry.secondCameraType == second;
    });
    return found == blendSettings.end() ? nullptr : &*found;
}

const CameraBlendData& CameraController::GetBlendData(CameraType first, CameraType second) {
    // Answered as a reference, so it has to outlive the call.
    static const CameraBlendData usual;
    if (!instance) return usual;
    const CameraBlendSettings* own = instance->FindBlend(first, second);
    return own ? own->blendData : instance->defaultBlendData;
}

void CameraController::OverrideBlend(CameraType first, CameraType second, float newTime, CameraEase easing) {
    if (!instance) return;
    if (CameraBlendSettings* own = instance->FindBlend(first, second)) own->blendData.OverrideBlendTime(newTime);
    else instance->blendSettings.push_back({first, second, {newTime, easing}});
}

void CameraController::EnableCamera(CameraType type) {
    // During a blend its goal counts as present, so asking for that camera again doesn't start
    // over.
    const VirtualCamera* present = nextCamera ? nextCamera.Get() : activeCamera.Get();
    if (present && present->Type() == type) return;
    VirtualCamera* wanted = GetCamera(type);
    if (!wanted)
        return Log::Error("Camera of type {} not found.", type == CameraType::Preview ? "Preview" : "Gameplay");
    // Copied, because the blend outlasts this call and a later OverrideBlend may move the entries.
    // With no camera before it there is nothing to blend from, and a time of 0 cuts at once.
    const CameraBlendData blend = present ? GetBlendData(present->Type(), type) : CameraBlendData{0};
    // A running blend is finished first, which makes its goal the active camera and frees
    // nextCamera.
    EndBlend();
    nextCamera = wanted;
    wanted->Activate();
    if (blend.BlendTime > 0) instance->blending = instance->StartRoutine(instance->Blend(blend));
    else instance->Arrive();
}

void CameraController::EndBlend() {
    if (!nextCamera) return;
    // Stopped before arriving; otherwise the routine would later call Arrive a second time.
    instance->blending.Stop();
    instance->Arrive();
}

Routine CameraController::Blend(CameraBlendData blend) {
    // Starts from the picture last shown, not from the old camera, so that a blend broken off
    // halfway goes on without a jump.
    left = shown;
    blended = 0;
    nextCamera->StartTransition();
    co_await Motion::Play(blend.BlendTime, [this, blend](float part) { blended = blend.Eased(part); });
    Arrive();
}

void CameraController::Arrive() {
    nextCamera->StopTransition();
    // Both cameras stay active until here; the old one is switched off only when it is not the
    // goal itself.
    if (activeCamera && activeCamera != nextCamera) activeCamera->Disable();
    activeCamera = std::exchange(nextCamera, nullptr);
}

// ---- what is seen ----

void CameraController::OnAfterFrame() {
    const VirtualCamera* camera = nextCamera ? nextCamera.Get() : activeCamera.Get();
    // Without a target the last picture stays.
    if (!camera || !camera->Target() || !mainCamera) return;
    // The starting view is frozen while the goal's is read anew, so the blend ends exactly on a
    // camera that moves.
    Show(nextCamera ? CameraLocalData::Lerp(left, camera->CameraData(), blended) : camera->CameraData());
}

void CameraController::Show(const CameraLocalData& view) {
    shown = view;
    mainCamera->SetFieldOfView(view.fieldOfView);
    mainCamera->SetPlanes(view.nearClipPlane, view.farClipPlane);
    Object().SetPositionAndRotation(view.Position, view.Rotation);
}

}
