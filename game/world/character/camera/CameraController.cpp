#include "game/world/character/camera/CameraController.h"

#include "engine/scene/ComponentType.h"
#include "game/services/GameServices.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CameraController)

void CameraController::Initialise() {
    instance = this;
    GameServices::Register(this);
    mainCamera = GetComponent<Camera>();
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

void CameraController::EnableCamera(CameraType type) {
    if (activeCamera && activeCamera->Type() == type) return;
    VirtualCamera* wanted = GetCamera(type);
    if (!wanted)
        return Log::Error("Camera of type {} not found.", type == CameraType::Preview ? "Preview" : "Gameplay");
    if (activeCamera) activeCamera->Disable();
    activeCamera = wanted;
    activeCamera->Activate();
}

void CameraController::OnAfterFrame() {
    if (!activeCamera || !activeCamera->Target() || !mainCamera) return;
    const CameraLocalData& view = activeCamera->CameraData();
    mainCamera->SetFieldOfView(view.fieldOfView);
    mainCamera->SetPlanes(view.nearClipPlane, view.farClipPlane);
    Object().SetPositionAndRotation(view.Position, view.Rotation);
}

}
