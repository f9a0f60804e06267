#include "engine/render/ShapeRenderer.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(ShapeRenderer)

Bounds ShapeRenderer::WorldBounds() const {
    Bounds local{{}, {radius, 0, radius}};
    if (shape == Shape::Beam) local = {{0, 0, radius / 2}, {width / 2, 0, radius / 2}};
    return local.Transformed(Object().ToWorld());
}

}
