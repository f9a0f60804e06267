#pragma once

#include <vector>

#include "engine/render/Camera.h"
#include "game/world/character/camera/CameraBlendData.h"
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
    // The view moves there as the two cameras' blend says. One that is still on its way turns round where it is.
    static void EnableCamera(CameraType type);
    static void EndBlend();  // at once
    static bool IsBlending() { return bool(nextCamera); }
    static const CameraBlendData& GetBlendData(CameraType first, CameraType second);
    // An entry that exists keeps its easing.
    static void OverrideBlend(CameraType first, CameraType second, float newTime, CameraEase easing);

    void OnAfterFrame() override;

private:
    CameraBlendSettings* FindBlend(CameraType first, CameraType second);
    Routine Blend(CameraBlendData blend);
    void Arrive();
    void Show(const CameraLocalData& view);

    static inline Ref<CameraController> instance;
    static inline Ref<Camera> mainCamera;
    static inline Ref<VirtualCamera> activeCamera, nextCamera;  // the next one while the view moves there

    CameraType firstCamera = CameraType::Gameplay;
    std::vector<Ref<VirtualCamera>> virtualCameras;  // one of each type
    std::vector<CameraBlendSettings> blendSettings;
    CameraBlendData defaultBlendData;

    CameraLocalData shown, left;  // the view, and where the blend began
    float blended = 0;
    RoutineHandle blending;
    BOOST_DESCRIBE_CLASS(CameraController, (Component), (), (),
                         (firstCamera, virtualCameras, blendSettings, defaultBlendData))
};

}
