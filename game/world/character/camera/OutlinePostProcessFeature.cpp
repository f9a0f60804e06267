/*
 * Builds the outline material from the authored settings when the component goes on, hands it to
 * the renderer, and takes the pass out again when it goes off.
 */
#include "game/world/character/camera/OutlinePostProcessFeature.h"

#include "engine/render/Rendering.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OutlinePostProcessFeature)

void OutlinePostProcessFeature::OnEnabled() {
    material = Material::Create(shader);
    if (!material) return;
    material->SetColor("_OutlineColor", outlineColor);
    // A half-resolution pixel is twice as wide, so 1.5 becomes 0.75.
    material->SetFloat("_OutlineWidth", useHalfResolution ? outlineWidthPixels / 2 : outlineWidthPixels);
    material->SetFloat("_DepthThreshold", depthThreshold);
    Rendering::SetOutlinePass(material.get(), useHalfResolution);
}

void OutlinePostProcessFeature::OnDisabled() { Rendering::SetOutlinePass(nullptr, false); }

}
