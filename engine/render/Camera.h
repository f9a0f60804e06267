#pragma once

#include "engine/core/Color.h"
#include "engine/core/Matrix.h"
#include "engine/core/Ray.h"
#include "engine/scene/Component.h"

namespace Engine {

class RenderTexture;
class WorldLight;

// Looks along its object's forward direction. While it is on it draws once a frame, in order of depth, onto the screen
// or into its texture; switched off it draws only when told to.
class Camera final : public Component {
public:
    // The one authored as the main camera that is on.
    static Camera* Main();

    float FieldOfView() const { return fieldOfView; }  // from the lower to the upper edge, in degrees
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }
    float NearPlane() const { return nearPlane; }
    float FarPlane() const { return farPlane; }
    void SetPlanes(float newNear, float newFar);
    std::uint32_t LayerMask() const { return layerMask; }
    void SetLayerMask(std::uint32_t mask) { layerMask = mask; }
    const Color& ClearColor() const { return clearColor; }
    void SetClearColor(const Color& color) { clearColor = color; }
    RenderTexture* Target() const { return target.Get(); }
    void SetTarget(RenderTexture* texture);
    // The light it sees everything in. Empty: that of the room, or daylight in a texture.
    WorldLight* Light() const { return light.Get(); }
    void SetLight(WorldLight* newLight);

    // Draws now. Does nothing on a machine without graphics.
    void Render();

    // Pixels of the screen or the texture, y up; z is the distance along the view, negative behind the camera, where
    // the point is mirrored through the middle.
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 WorldToViewport(Vector3 point) const;  // the same in fractions of width and height
    Ray ScreenToRay(Vector2 pixel) const;

    Vector2 PixelSize() const;
    Matrix4 WorldToClip() const;

    // Those that are on, in order of depth.
    static const std::vector<Camera*>& All();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool isMain = false;
    float fieldOfView = 60, nearPlane = 0.1f, farPlane = 100, depth = 0;
    std::uint32_t layerMask = 0xFFFFFFFF;
    std::vector<std::string> hiddenLayers;
    Color clearColor = Color::Black;
    Ref<RenderTexture> target;
    Ref<WorldLight> light;
    BOOST_DESCRIBE_CLASS(Camera, (Component), (), (),
                         (isMain, fieldOfView, nearPlane, farPlane, depth, hiddenLayers, clearColor, light))
};

}
