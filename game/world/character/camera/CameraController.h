#pragma once

#include <vector>

#include "engine/render/Camera.h"
#include "game/world/character/camera/VirtualCamera.h"

namespace Tolvane {

using namespace Engine;

// Shows on the main camera what the active virtual camera sees. Sits on the main camera's object.
//
//     CameraController::GetCamera(CameraType::Gameplay)->Shake(0.05f, 0.05f, 0.3f, 0.8f);
class CameraController : public Component {
public:
    static constexpr int CallOrder = 110;  // after the virtual cameras, before everything that is placed by the view

    void Initialise();

    static Camera* MainCamera() { return mainCamera.Get(); }
    static VirtualCamera* ActiveVirtualCamera() { return activeCamera.Get(); }
    static VirtualCamera* GetCamera(CameraType type);  // empty when the scene has none of that type
    static void EnableCamera(CameraType type);

    void OnAfterFrame() override;

private:
    static inline Ref<CameraController> instance;
    static inline Ref<Camera> mainCamera;
    static inline Ref<VirtualCamera> activeCamera;

    CameraType firstCamera = CameraType::Gameplay;
    std::vector<Ref<VirtualCamera>> virtualCameras;  // one of each type
    BOOST_DESCRIBE_CLASS(CameraController, (Component), (), (), (firstCamera, virtualCameras))
};

}
