#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/Renderer.h"

namespace Tolvane {

using namespace Engine;

// Shows a model without the lines around its parts, and gives it back as it was.
class OutlineRemoval {
public:
    ~OutlineRemoval() { Restore(); }

    // For the materials of the game's figures; others only lose their line.
    void UseShader(std::string name) { previewShader = std::move(name); }

    void Apply(const SceneObject& model);
    void Restore();
    // Whether the model has come by a line since, with a new part or a new material.
    bool IsNeededAgain(const SceneObject& model);

private:
    struct Replaced {
        Ref<Renderer> renderer;
        std::vector<Ref<Material>> materials;
    };
    bool IsFigure(const Material& material) const;
    bool HasLine(const Ref<Material>& material) const;
    Ref<Material> CopyWithoutLine(const Material& material);
    void Watch(const SceneObject& model);

    std::string previewShader = "Tolv/Universal Inventory Preview";
    std::vector<Replaced> replaced;
    std::vector<std::unique_ptr<Material>> copies;
    std::vector<Ref<Renderer>> watched;
};

}
