#include "engine/render/TrailRenderer.h"

#include "engine/render/SeeThroughList.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(TrailRenderer)

void TrailRenderer::AddTo(SeeThroughList& list) const {
    if (points.size() < 2) return;
    std::vector<SeeThroughList::BandPoint> band;
    for (const Point& point : points) {
        float way = Clamp01(point.age / lifetime);
        band.push_back({point.position, Lerp(startWidth, endWidth, way), Lerp(startColor, endColor, way)});
    }
    list.BeginPart(points.front().position);
    list.AddBand(band, isGlow);
}

Bounds TrailRenderer::WorldBounds() const {
    Bounds bounds{Object().Position(), {}};
    for (const Point& point : points) bounds.Include(point.position);
    return bounds;
}

void TrailRenderer::OnDisabled() {
    Renderer::OnDisabled();
    Clear();
}

void TrailRenderer::UpdateAll(float seconds) {
    for (Renderer* renderer : All())
        if (auto* trail = dynamic_cast<TrailRenderer*>(renderer)) trail->Update(seconds);
}

void TrailRenderer::Update(float seconds) {
    for (Point& point : points) point.age += seconds;
    while (!points.empty() && points.back().age > lifetime) points.pop_back();
    Vector3 position = Object().Position();
    constexpr float Noticeable = 0.02f;
    if (points.empty() || Distance(points.front().position, position) > Noticeable) points.push_front({position, 0});
}

}
