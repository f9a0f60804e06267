#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/core/Time.h"

namespace Engine {

namespace {

std::vector<Renderer*>& Enabled() {
    static std::vector<Renderer*> renderers;
    return renderers;
}

}

Renderer::~Renderer() = default;

const std::vector<Renderer*>& Renderer::All() { return Enabled(); }
void Renderer::OnEnabled() { Enabled().push_back(this); }
void Renderer::OnDisabled() { std::erase(Enabled(), this); }

bool Renderer::IsVisible() const { return lastDrawn >= Time::Frame() - 1; }
void Renderer::MarkDrawn() { lastDrawn = Time::Frame(); }

void Renderer::SetMaterials(std::vector<Ref<Material>> newMaterials) { materials = std::move(newMaterials); }

Color Renderer::ValueOf(NameHash property, const Color& otherwise) const {
    if (properties.Has(property)) return properties.ColorOf(property);
    const Material* material = materials.empty() ? nullptr : materials.front().Get();
    return material && material->HasProperty(property) ? material->ColorOf(property) : otherwise;
}

Material* Renderer::OwnMaterial(int index) {
    auto place = static_cast<std::size_t>(index);
    Material* present = place < materials.size() ? materials[place].Get() : nullptr;
    if (!present) return nullptr;
    for (const auto& own : ownMaterials)
        if (own.get() == present) return present;
    // Copies that were made before stay: somebody may have put the materials aside to put them back later.
    ownMaterials.push_back(present->Copy());
    materials[place] = ownMaterials.back().get();
    return ownMaterials.back().get();
}

}
