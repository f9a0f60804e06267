#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/RawImage.h"

namespace Tolvane {

using namespace Engine;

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
    static void MoveToLayer(SceneObject& model, int layer = Layer());
    // What cameras see of it now, particles left out; empty when that is nothing.
    static std::optional<Bounds> BoundsOf(const SceneObject& model);

    static Camera& MakeCamera(std::string name, SceneObject* parent);
    // A weak light that shines from the camera's side on what it sees. One that is there already is only turned.
    static void AddFillLight(Camera& camera, const char* name, Vector3 degrees, float intensity);

    ~ModelPicture() { Clear(); }

    // The image catches presses while it shows something. A render texture that it has already is used as it is.
    void Show(RawImage& newImage, Camera& newCamera, Vector2 pixels);
    void Clear();
    // As sharp as the screen. True when it had to take a new texture.
    bool FollowImageSize();
    void Draw();

private:
    void UseNewTexture(Vector2 pixels);

    Ref<RawImage> image;
    Ref<Camera> camera;
    std::unique_ptr<RenderTexture> ownTexture;
};

}
