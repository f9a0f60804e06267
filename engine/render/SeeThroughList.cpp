/*
 * Builds coloured triangles in parts and puts the parts in order from back to front. Begin empties
 * the list and sets the view, BeginPart opens a part with its sorting value, and triangles added
 * afterwards belong to it until the next one opens. SortedTriangles then copies the index ranges
 * in order, while the points stay where they are. Triangles added before the first part are left
 * out of the result.
 */
#include "engine/render/SeeThroughList.h"

#include <algorithm>

namespace Engine {

namespace {

std::uint8_t Byte(float value) { return static_cast<std::uint8_t>(Clamp01(value) * 255 + 0.5f); }

// Strengths are authored for blending light. The picture is blended as it is shown, where they would look milky and
// glows would burn out.
std::array<std::uint8_t, 4> Blended(const Color& color, bool isGlow) {
    // Ordinary colours lose most at middle strengths: 0.5 becomes 0.5 * 0.8 = 0.4, while 1 stays
    // 1. Glows have their channels squared and scaled by 0.62, and their alpha of 0 makes the
    // blending add them.
    float strength = Clamp01(color.a);
    if (isGlow) {
        strength *= 0.62f;
        return {Byte(color.r * color.r * strength), Byte(color.g * color.g * strength),
                Byte(color.b * color.b * strength), 0};
    }
    strength *= 0.6f + 0.4f * strength;
    return {Byte(color.r * strength), Byte(color.g * strength), Byte(color.b * strength), Byte(strength)};
}

constexpr float HighestOnFloor = 0.15f;

}

void SeeThroughList::Begin(Vector3 newRight, Vector3 newUp, Vector3 newEye, float newPixelSlope) {
    right = newRight;
    up = newUp;
    eye = newEye;
    pixelSlope = newPixelSlope;
    // Clearing keeps the memory, so the next picture can fill it without asking for more.
    points.clear();
    indices.clear();
    parts.clear();
}

// With a slope of 0.01, a pixel at distance 5 is 0.05 wide.
float SeeThroughList::PixelAt(Vector3 point) const { return pixelSlope == 0 ? 1 : Distance(point, eye) * pixelSlope; }

void SeeThroughList::BeginPart(Vector3 middle) {
    // Signs on the floor lie on each other by their height; everything else is in front of them, by its distance.
    constexpr float FloorFirst = -1e6f;
    bool isOnFloor = pixelSlope != 0 && middle.y < HighestOnFloor;
    // Lower values are drawn first. A sign at height 0.02 gets -999980 and one at 0.1 gets
    // -999900, so the higher covers the lower; a thing 12 away gets -12 and comes after both, but
    // before one that is 5 away.
    parts.push_back({isOnFloor ? FloorFirst + middle.y * 1000 : -Distance(middle, eye), indices.size()});
}

std::uint32_t SeeThroughList::AddPoint(Vector3 position, const Color& color, bool isGlow) {
    points.push_back({position, Blended(color, isGlow)});
    return static_cast<std::uint32_t>(points.size() - 1);
}

void SeeThroughList::AddFan(Vector3 middle, const Color& middleColor, std::span<const Vector3> rim,
                            const Color& rimColor, bool isGlow) {
    std::uint32_t center = AddPoint(middle, middleColor, isGlow), first = center + 1;
    for (Vector3 point : rim) AddPoint(point, rimColor, isGlow);
    auto count = static_cast<std::uint32_t>(rim.size());
    // The remainder joins the last rim point to the first. An empty rim adds no triangles.
    for (std::uint32_t i = 0; i < count; ++i) AddTriangle(center, first + i, first + (i + 1) % count);
}

void SeeThroughList::AddBand(std::span<const BandPoint> band, bool isGlow) {
    for (std::size_t i = 0; i < band.size(); ++i) {
        const BandPoint& point = band[i];
        // The direction runs from the previous point to the next, which makes bends even; at the
        // ends the point itself stands in for the missing one.
        Vector3 way = band[std::min(i + 1, band.size() - 1)].position - band[i > 0 ? i - 1 : 0].position;
        Vector3 toEye = pixelSlope == 0 ? Cross(right, up) : eye - point.position;
        Vector3 side = Cross(way, toEye).Normalized() * (point.width / 2);
        std::uint32_t left = AddPoint(point.position - side, point.color, isGlow);
        AddPoint(point.position + side, point.color, isGlow);
        // Each point adds a left and a right corner, and from the second on they are joined to the
        // pair before. In an empty list the second point has left = 2, giving triangles 0, 1, 2
        // and 1, 3, 2.
        if (i == 0) continue;
        AddTriangle(left - 2, left - 1, left);
        AddTriangle(left - 1, left + 1, left);
    }
}

const std::vector<std::uint32_t>& SeeThroughList::SortedTriangles() {
    std::vector<std::size_t> order(parts.size());
    for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
    // Stable, so parts with equal values keep the order in which they were added instead of
    // flickering.
    std::ranges::stable_sort(order, {}, [&](std::size_t part) { return parts[part].order; });
    sorted.clear();
    for (std::size_t part : order) {
        // A part ends where the next one added begins, whatever the sorting did; the last ends
        // with the indices.
        std::size_t end = part + 1 < parts.size() ? parts[part + 1].firstIndex : indices.size();
        sorted.insert(sorted.end(), indices.begin() + static_cast<std::ptrdiff_t>(parts[part].firstIndex),
                      indices.begin() + static_cast<std::ptrdiff_t>(end));
    }
    return sorted;
}

}
