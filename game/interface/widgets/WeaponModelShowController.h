#pragma once

#include <memory>

#include "game/interface/widgets/ModelPicture.h"

namespace Tolvane {

using namespace Engine;

// Shows a gun in a picture of a page. A camera goes slowly around it; a finger on the picture turns it, up and down
// tilts it.
//
//     <Object name="RawImage" rect="fill"><RawImage/></Object>
class WeaponModelShowController : public Component {
public:
    // In place of what was there, from its first side.
    void Show(const SceneObject& weaponTemplate);
    void Clear();

    void OnAfterFrame() override;
    void OnDisabled() override { Clear(); }

private:
    void CreatePivotAndInstance(const SceneObject& weaponTemplate);
    void CreateCamera();
    void SetupDragEvents();
    void Turn(float seconds);
    void UpdateCameraTransform();

    Ref<RawImage> previewRawImage;
    float idleRotateSpeed = 20;  // degrees a second
    float degreesPerPixel = 0.4f;
    float dragDecaySpeed = 5;
    float cameraDistance = 2.2f;  // as a multiple of the gun's size
    float cameraFov = 30, cameraNearClip = 0.1f, cameraFarClip = 50;
    float verticalBias = 0.05f;  // how far above its middle the camera looks
    bool addFillLight = true;
    float fillLightIntensity = 0.45f;
    Vector3 initialWeaponLocalEuler;

    Ref<SceneObject> weaponPivot;
    Ref<Camera> previewCamera;
    ModelPicture picture;
    std::optional<Bounds> bounds;
    Vector2 turned;        // around the gun, and tilted; in degrees
    Vector2 dragVelocity;  // what a flick leaves, in degrees a second
    bool isDragging = false;
    float lastDragTime = 0;
    BOOST_DESCRIBE_CLASS(WeaponModelShowController, (Component), (), (),
                         (previewRawImage, idleRotateSpeed, degreesPerPixel, dragDecaySpeed, cameraDistance, cameraFov,
                          cameraNearClip, cameraFarClip, verticalBias, addFillLight, fillLightIntensity,
                          initialWeaponLocalEuler))
};

}
