/*
 * Turns the points into a band for the see-through list, with width and colour blended evenly from
 * the first point to the last by their number, not by distance.
 */
#include "engine/render/LineRenderer.h"

#include "engine/render/SeeThroughList.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(LineRenderer)

void LineRenderer::SetColor(const Color& start, const Color& end) {
    startColor = start;
    endColor = end;
}

void LineRenderer::AddTo(SeeThroughList& list) const {
    // One point makes no band, and would divide by zero below.
    if (points.size() < 2) return;
    Color tint = ValueOf("_BaseColor", Color::White);
    tint.a *= ValueOf("_Alpha", Color::White).r;
    std::vector<SeeThroughList::BandPoint> band;
    for (std::size_t i = 0; i < points.size(); ++i) {
        // Three points give 0, 0.5 and 1.
        float way = static_cast<float>(i) / static_cast<float>(points.size() - 1);
        Vector3 position = isInWorld ? points[i] : Object().LocalToWorld(points[i]);
        band.push_back({position, Lerp(startWidth, endWidth, way), Lerp(startColor, endColor, way) * tint});
    }
    list.BeginPart(WorldBounds().center);
    list.AddBand(band, isGlow);
}

Bounds LineRenderer::WorldBounds() const {
    if (points.empty()) return {Object().Position(), {}};
    Bounds bounds{points.front(), {}};
    for (Vector3 point : points) bounds.Include(point);
    // The band can turn any way, so half its greatest width is added on every side.
    bounds.extents += Vector3::One * (std::max(startWidth, endWidth) / 2);
    return isInWorld ? bounds : bounds.Transformed(Object().ToWorld());
}

}
