/*
 * Swaps a model's materials for copies without an outline and can put the former ones back. Apply
 * keeps the former list of each renderer it changes and owns the copies, which the renderers show
 * until Restore. IsNeededAgain tells when a further Apply is due.
 */
#include "game/pages/equipment/OutlineRemoval.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/render/ParticleSystem.h"

namespace Tolvane {

using namespace Engine;

void OutlineRemoval::Apply(const SceneObject& model) {
    // Otherwise the copies of an earlier Apply would be kept as the former materials.
    Restore();
    Watch(model);
    for (const Ref<Renderer>& renderer : watched) {
        std::vector<Ref<Material>> materials = renderer->Materials();
        if (std::ranges::none_of(materials, [this](const auto& material) { return HasLine(material); })) continue;
        replaced.push_back({renderer, materials});
        for (Ref<Material>& material : materials)
            if (HasLine(material)) material = CopyWithoutLine(*material);
        renderer->SetMaterials(std::move(materials));
    }
}

void OutlineRemoval::Restore() {
    // The renderers get their materials back before the copies they show are destroyed.
    for (Replaced& former : replaced)
        if (former.renderer) former.renderer->SetMaterials(std::move(former.materials));
    replaced.clear();
    copies.clear();
    watched.clear();
}

bool OutlineRemoval::IsNeededAgain(const SceneObject& model) {
    // The model is searched in one frame of 16. In between the known renderers are checked, so a
    // new part can go unnoticed for up to 15 frames, while a new material on a known one is seen
    // at once.
    constexpr int FramesBetweenSearches = 16;
    if (watched.empty() || Time::Frame() % FramesBetweenSearches == 0) Watch(model);
    return std::ranges::any_of(watched, [this](const Ref<Renderer>& renderer) {
        return renderer && renderer->IsActiveAndEnabled() &&
               std::ranges::any_of(renderer->Materials(), [this](const auto& material) { return HasLine(material); });
    });
}

void OutlineRemoval::Watch(const SceneObject& model) {
    watched.clear();
    for (Renderer* renderer : model.GetComponentsInChildren<Renderer>(Include::Inactive))
        if (!dynamic_cast<ParticleSystem*>(renderer)) watched.emplace_back(renderer);
}

bool OutlineRemoval::IsFigure(const Material& material) const {
    const std::string& shader = material.ShaderName();
    return (shader == "Tolv/Universal" || shader == "Tolv/UniversalWithOutline") && Material::HasShader(previewShader);
}

// A figure's material counts even with its outline pass off. Its copy has the preview shader
// instead and no longer matches by name.
bool OutlineRemoval::HasLine(const Ref<Material>& material) const {
    return material && (IsFigure(*material) || (material->HasPass("Outline") && material->IsPassOn("Outline")));
}

Ref<Material> OutlineRemoval::CopyWithoutLine(const Material& material) {
    std::unique_ptr<Material> copy = material.Copy();
    if (IsFigure(material)) {
        copy->SetShader(previewShader);
        copy->SetPath(material.Path() + " (Preview)");
    } else {
        copy->SetPass("Outline", false);
        copy->SetFloat("_OutlineOn", 0);
        copy->SetKeyword("OUTLINE_ON", false);
        copy->SetPath(material.Path() + " (PreviewNoOutline)");
    }
    return copies.emplace_back(std::move(copy)).get();
}

}
