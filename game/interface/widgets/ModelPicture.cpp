/*
 * Draws a 3D model into a texture that a RawImage shows. Show ties an image to a camera and picks
 * the texture: one already set on the image, or a new one owned here. The camera is disabled, so a
 * picture appears only when Draw is called. FollowImageSize replaces an owned texture when the
 * image changes size, and Clear undoes the ties. Models must be moved to the layer that the camera
 * and fill lights are limited to.
 */
#include "game/interface/widgets/ModelPicture.h"

#include "engine/core/Numbers.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/WorldLight.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Canvas.h"

namespace Tolvane {

using namespace Engine;

int ModelPicture::Layer() { return Layers::Number(LayerName); }

void ModelPicture::MoveToLayer(SceneObject& model, int layer) {
    model.SetLayer(layer);
    for (SceneObject* child : model.Children()) MoveToLayer(*child, layer);
}

std::optional<Bounds> ModelPicture::BoundsOf(const SceneObject& model) {
    std::optional<Bounds> all;
    for (const Renderer* renderer : model.GetComponentsInChildren<Renderer>()) {
        // Particle systems are left out, so that scattered particles don't widen the box. If
        // nothing else is enabled, the result is empty.
        if (!renderer->IsEnabled() || dynamic_cast<const ParticleSystem*>(renderer)) continue;
        if (all) all->Include(renderer->WorldBounds());
        else all = renderer->WorldBounds();
    }
    return all;
}

Camera& ModelPicture::MakeCamera(std::string name, SceneObject* parent) {
    auto& camera = SceneObject::Create(std::move(name), parent).AddComponent<Camera>();
    camera.SetClearColor(Color::Clear);
    camera.SetLight(Resources::Load<WorldLight>("Light/Studio"));
    return camera;
}

void ModelPicture::AddFillLight(Camera& camera, const char* name, Vector3 degrees, float intensity) {
    // Found again by name, so a repeated call only turns the light; the intensity counts just the
    // first time.
    SceneObject* holder = camera.Object().FindChild(name);
    if (!holder) {
        holder = &SceneObject::Create(name, &camera.Object());
        auto& light = holder->AddComponent<Light>();
        light.SetLayerMask(Layers::Mask({LayerName}));
        light.SetIntensity(intensity);
    }
    holder->SetLocalEulerAngles(degrees);
}

void ModelPicture::Show(RawImage& newImage, Camera& newCamera, Vector2 pixels) {
    // Must come before the texture is looked at: if the same image is shown again, the texture
    // owned here would pass for one set on it beforehand.
    Clear();
    image = &newImage;
    camera = &newCamera;
    camera->SetEnabled(false);
    camera->SetLayerMask(Layers::Mask({LayerName}));
    if (auto* authored = dynamic_cast<RenderTexture*>(image->CurrentTexture())) camera->SetTarget(authored);
    else UseNewTexture(pixels);
    image->SetSource({});
    image->SetCatchesHits(true);
}

void ModelPicture::UseNewTexture(Vector2 pixels) {
    auto texture = std::make_unique<RenderTexture>(Numbers::ToInteger(pixels.x), Numbers::ToInteger(pixels.y));
    image->SetTexture(texture.get());
    camera->SetTarget(texture.get());
    // Last, because this destroys the previous texture, which image and camera have let go of by
    // now.
    ownTexture = std::move(texture);
}

void ModelPicture::Clear() {
    if (camera) camera->SetTarget(nullptr);
    if (image) {
        // A texture that someone else has put on the image since then is left there.
        if (ownTexture && image->CurrentTexture() == ownTexture.get()) image->SetTexture(nullptr);
        image->SetCatchesHits(false);
    }
    ownTexture = nullptr;
    image = nullptr;
    camera = nullptr;
}

bool ModelPicture::FollowImageSize() {
    if (!ownTexture || !image || !camera) return false;
    Vector2 size = image->Transform().Size();
    // An image without a size yet keeps the texture it has.
    if (size.x < 1 || size.y < 1) return false;
    const Canvas* canvas = image->NearestCanvas();
    float scale = canvas ? canvas->ScaleFactor() : 1;
    auto pixels = [scale](float units) {
        // Each side is limited by itself: 300 units at scale 1.5 give 450 pixels, 50 units at
        // scale 1 give 128.
        return Clamp(static_cast<float>(Numbers::ToInteger(units * scale)), 128, 2048);
    };
    Vector2 wanted{pixels(size.x), pixels(size.y)};
    if (wanted == Vector2{static_cast<float>(ownTexture->Width()), static_cast<float>(ownTexture->Height())})
        return false;
    // The new texture holds no picture of the model yet, so true tells the caller to Draw again.
    UseNewTexture(wanted);
    return true;
}

void ModelPicture::Draw() {
    if (camera && camera->Target()) camera->Render();
}

}
