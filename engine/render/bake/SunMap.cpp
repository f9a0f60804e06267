#include "engine/render/bake/SunMap.h"

#include <algorithm>
#include <limits>

namespace Engine {

namespace {

constexpr float Cell = 0.05f;
constexpr float Nowhere = std::numeric_limits<float>::lowest();

}

SunMap::SunMap(const std::vector<RoomPieces::Triangle>& pieces, Vector3 toSun)
    : toSun(toSun),
      right(Cross(std::fabs(toSun.y) < 0.99f ? Vector3::Up : Vector3::Right, toSun).Normalized()),
      up(Cross(toSun, right)) {
    // The land around is wide and flat, and shades nothing.
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const RoomPieces::Triangle& piece : pieces)
        for (const RoomPieces::Corner& point : piece.corners)
            if (piece.kind != RoomPieces::Kind::Ground) {
                Vector2 place{Dot(point.position, right), Dot(point.position, up)};
                low = {std::min(low.x, place.x), std::min(low.y, place.y)};
                high = {std::max(high.x, place.x), std::max(high.y, place.y)};
            }
    if (low.x > high.x) return;
    corner = low;
    width = static_cast<int>((high.x - low.x) / Cell) + 1;
    height = static_cast<int>((high.y - low.y) / Cell) + 1;
    highest.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), Nowhere);
    for (const RoomPieces::Triangle& piece : pieces) Draw(piece);
}

SunMap::Place SunMap::PlaceOf(Vector3 point) const {
    return {(Dot(point, right) - corner.x) / Cell, (Dot(point, up) - corner.y) / Cell, Dot(point, toSun)};
}

// Each cell whose middle the triangle covers.
void SunMap::Draw(const RoomPieces::Triangle& piece) {
    Place a = PlaceOf(piece.corners[0].position), b = PlaceOf(piece.corners[1].position),
          c = PlaceOf(piece.corners[2].position);
    float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    if (std::fabs(area) < 1e-6f) return;
    auto first = [](float p, float q, float r, int) { return std::max(static_cast<int>(std::min({p, q, r})), 0); };
    auto last = [](float p, float q, float r, int end) {
        return static_cast<int>(std::min(std::max({p, q, r}), static_cast<float>(end - 1)));
    };
    for (int y = first(a.y, b.y, c.y, height); y <= last(a.y, b.y, c.y, height); ++y)
        for (int x = first(a.x, b.x, c.x, width); x <= last(a.x, b.x, c.x, width); ++x) {
            float toX = static_cast<float>(x) + 0.5f - a.x, toY = static_cast<float>(y) + 0.5f - a.y;
            float partB = (toX * (c.y - a.y) - toY * (c.x - a.x)) / area;
            float partC = (toY * (b.x - a.x) - toX * (b.y - a.y)) / area;
            if (partB < 0 || partC < 0 || partB + partC > 1) continue;
            float& known =
                highest[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) + static_cast<std::size_t>(x)];
            known = std::max(known, a.height + (b.height - a.height) * partB + (c.height - a.height) * partC);
        }
}

bool SunMap::IsReached(Vector3 point, Vector3 normal) const {
    // Farther out than a cell can deviate from its middle, however slanted the surface is.
    constexpr float Out = 0.04f;
    Place place = PlaceOf(point + normal * Out);
    if (place.x < 0 || place.y < 0 || place.x >= static_cast<float>(width) || place.y >= static_cast<float>(height))
        return true;
    return place.height >= highest[static_cast<std::size_t>(place.y) * static_cast<std::size_t>(width) +
                                   static_cast<std::size_t>(place.x)];
}

}
