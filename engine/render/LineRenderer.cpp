#include "engine/render/LineRenderer.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(LineRenderer)

void LineRenderer::SetWidth(float start, float end) {
    startWidth = start;
    endWidth = end;
}

void LineRenderer::SetColor(const Color& start, const Color& end) {
    startColor = start;
    endColor = end;
}

Bounds LineRenderer::WorldBounds() const {
    if (points.empty()) return {Object().Position(), {}};
    Bounds bounds{points.front(), {}};
    for (Vector3 point : points) bounds.Include(point);
    bounds.extents += Vector3::One * (std::max(startWidth, endWidth) / 2);
    return isInWorld ? bounds : bounds.Transformed(Object().ToWorld());
}

}
