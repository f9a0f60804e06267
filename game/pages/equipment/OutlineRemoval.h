#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/Renderer.h"

namespace Tolvane {

// Shows a model without the lines around its parts, and gives it back as it was.
class OutlineRemoval {
public:
    ~OutlineRemoval() { Restore(); }

    // For the materials of the game's figures; others only lose their line.
    void UseShader(std::string name) { previewShader = std::move(name); }

    void Apply(const Engine::SceneObject& model);
    void Restore();
    // Whether the model has come by a line since, with a new part or a new material.
    bool IsNeededAgain(const Engine::SceneObject& model);

private:
    struct Replaced {
        Engine::Ref<Engine::Renderer> renderer;
        std::vector<Engine::Ref<Engine::Material>> materials;
    };
    bool IsFigure(const Engine::Material& material) const;
    bool HasLine(const Engine::Ref<Engine::Material>& material) const;
    Engine::Ref<Engine::Material> CopyWithoutLine(const Engine::Material& material);
    void Watch(const Engine::SceneObject& model);

    std::string previewShader = "Tolv/Universal Inventory Preview";
    std::vector<Replaced> replaced;
    std::vector<std::unique_ptr<Engine::Material>> copies;
    std::vector<Engine::Ref<Engine::Renderer>> watched;
};

}
