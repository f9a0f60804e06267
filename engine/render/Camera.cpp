/*
 * Keeps the cameras that are on in one list sorted by depth, and converts points between the world
 * and the picture of a camera. WorldToClip is the base of the conversions: WorldToViewport
 * projects with it, WorldToScreen scales that result to pixels, and ScreenToRay goes back through
 * its inverse. The matrix is built anew on each call from the object's place, the planes and the
 * picture's size, so nothing needs refreshing when these change.
 */
#include "engine/render/Camera.h"

#include <algorithm>

#include "engine/device/Window.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Rendering.h"
#include "engine/render/WorldLight.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"

namespace Engine {

ENGINE_COMPONENT(Camera)

namespace {

std::vector<Camera*>& Enabled() {
    static std::vector<Camera*> cameras;
    return cameras;
}

// The pages and rooms are made for such a screen. On a narrower one the room stays as wide and shows more floor.
constexpr float DesignAspect = 9.0f / 16;

}

const std::vector<Camera*>& Camera::All() { return Enabled(); }

Camera* Camera::Main() {
    // If several main cameras are on, the one with the lowest depth wins, as the list is sorted.
    auto main = std::ranges::find_if(Enabled(), &Camera::isMain);
    return main == Enabled().end() ? nullptr : *main;
}

void Camera::OnCreated() {
    for (const std::string& layer : hiddenLayers) layerMask &= ~Layers::Mask({layer});
}

void Camera::OnEnabled() {
    Enabled().push_back(this);
    // Stable, so cameras of equal depth stay in the order in which they were switched on.
    std::ranges::stable_sort(Enabled(), {}, &Camera::depth);
}

void Camera::OnDisabled() { std::erase(Enabled(), this); }

void Camera::SetPlanes(float newNear, float newFar) {
    nearPlane = newNear;
    farPlane = newFar;
}

void Camera::SetTarget(RenderTexture* texture) { target = texture; }
void Camera::SetLight(WorldLight* newLight) { light = newLight; }

void Camera::Render() {
    if (Window::Mode() != Display::None) Rendering::Draw(*this);
}

Vector2 Camera::PixelSize() const {
    if (target) return {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
    return {static_cast<float>(Window::Width()), static_cast<float>(Window::Height())};
}

Matrix4 Camera::WorldToClip() const {
    Vector2 size = PixelSize();
    float aspect = size.x / std::max(size.y, 1.0f);
    float slope = std::tan(fieldOfView * DegreesToRadians / 2);
    // Widening the slope cancels the aspect in m[0]. At an aspect of 0.5 the slope grows by 0.5625
    // / 0.5 = 1.125, and slope * aspect is the same as on the design screen.
    if (isMain && aspect < DesignAspect) slope *= DesignAspect / aspect;
    Matrix4 projection;
    projection.m[0] = 1 / (slope * aspect);
    projection.m[5] = 1 / slope;
    // With m[14] this maps the near plane to -1 and the far plane to 1 after the division by w,
    // which m[11] makes the distance along the view.
    projection.m[10] = (farPlane + nearPlane) / (farPlane - nearPlane);
    projection.m[11] = 1;
    projection.m[14] = -2 * farPlane * nearPlane / (farPlane - nearPlane);
    projection.m[15] = 0;
    // Composed with a scale of one, so that scaling the object doesn't distort the picture.
    return projection * Matrix4::Compose(Object().Position(), Object().Rotation(), Vector3::One).AffineInverse();
}

Vector3 Camera::WorldToViewport(Vector3 p) const {
    Matrix4 toClip = WorldToClip();
    auto row = [&](int i) {
        return toClip.m[i] * p.x + toClip.m[i + 4] * p.y + toClip.m[i + 8] * p.z + toClip.m[i + 12];
    };
    float distance = row(3);
    // A point level with the camera would divide by zero.
    float divisor = std::fabs(distance) < 1e-6f ? 1e-6f : distance;
    return {row(0) / divisor * 0.5f + 0.5f, row(1) / divisor * 0.5f + 0.5f, distance};
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    Vector3 place = WorldToViewport(point);
    Vector2 size = PixelSize();
    return {place.x * size.x, place.y * size.y, place.z};
}

Ray Camera::ScreenToRay(Vector2 pixel) const {
    Vector2 size = PixelSize();
    Matrix4 toWorld = WorldToClip().Inverse();
    Vector3 onNear{pixel.x / size.x * 2 - 1, pixel.y / size.y * 2 - 1, -1};
    Vector3 start = toWorld.TransformPoint(onNear);
    // The fourth row of the inverse: an unprojected point must be divided by its own w to be a
    // place in the world.
    float w = toWorld.m[3] * onNear.x + toWorld.m[7] * onNear.y + toWorld.m[11] * onNear.z + toWorld.m[15];
    start = start / w;
    return {start, (start - Object().Position()).Normalized()};
}

}
