#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/RawImage.h"

namespace Tolvane {

// A living model in a picture of a page. It stands on a layer that only preview cameras see; one of them draws it on
// transparent ground, when its owner says so:
//
//     ModelPicture::MoveToLayer(model);
//     picture.Show(image, ModelPicture::MakeCamera("Preview", nullptr), {720, 1080});
//     ...
//     picture.FollowImageSize();  // in OnAfterFrame
//     picture.Draw();
class ModelPicture {
public:
    static constexpr const char* LayerName = "InventoryPreview";
    static int Layer();  // -1: nothing can be shown
    static void MoveToLayer(Engine::SceneObject& model, int layer = Layer());
    // What cameras see of it now, particles left out; empty when that is nothing.
    static std::optional<Engine::Bounds> BoundsOf(const Engine::SceneObject& model);

    static Engine::Camera& MakeCamera(std::string name, Engine::SceneObject* parent);
    // A weak light that shines from the camera's side on what it sees. One that is there already is only turned.
    static void AddFillLight(Engine::Camera& camera, const char* name, Engine::Vector3 degrees, float intensity);

    ~ModelPicture() { Clear(); }

    // The image catches presses while it shows something. A render texture that it has already is used as it is.
    void Show(Engine::RawImage& newImage, Engine::Camera& newCamera, Engine::Vector2 pixels);
    void Clear();
    // As sharp as the screen. True when it had to take a new texture.
    bool FollowImageSize();
    void Draw();

private:
    void UseNewTexture(Engine::Vector2 pixels);

    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<Engine::Camera> camera;
    std::unique_ptr<Engine::RenderTexture> ownTexture;
};

}
