#include "engine/render/MeshRenderer.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(MeshRenderer)

void MeshRenderer::SetOutline(float width, const Color& color) {
    outlineWidth = width;
    outlineColor = color;
}

Bounds MeshRenderer::WorldBounds() const {
    const Matrix4& toWorld = Object().ToWorld();
    return mesh ? mesh->LocalBounds().Transformed(toWorld) : Bounds{toWorld.Position(), {}};
}

}
