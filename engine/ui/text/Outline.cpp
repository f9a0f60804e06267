/*
 * Collects a letter's rings, turning curves into chords as they come in. MoveTo begins a ring, and
 * lines and curves go on from the last point of the last ring, so it has to come first. Close
 * tidies that ring or drops it. Unite works on all rings at once and replaces them, so it belongs
 * after the last Close.
 */
#include "engine/ui/text/Outline.h"

#include <algorithm>
#include <cmath>
#include <polyclipping/clipper.hpp>

namespace Engine {

namespace {

constexpr float Tolerance = 0.001f;  // a fifth of a pixel in the largest letters

}

void Outline::MoveTo(Vector2 point) { rings.push_back({point}); }

void Outline::LineTo(Vector2 point) {
    if (point != rings.back().back()) rings.back().push_back(point);
}

// A curve of this bend (its second difference) strays from n chords by bend / 8n².
template <class Curve>
void Outline::Follow(float bend, Curve curve) {
    // A bend of 0.5 gives the root of 62.5, rounded up to 8 chords. A straight curve still needs
    // one chord to reach its end.
    int chords = std::clamp(static_cast<int>(std::ceil(std::sqrt(bend / (8 * Tolerance)))), 1, 32);
    for (int i = 1; i <= chords; ++i) LineTo(curve(static_cast<float>(i) / static_cast<float>(chords)));
}

void Outline::CurveTo(Vector2 control, Vector2 point) {
    // A copy, because LineTo adds to this very ring and may move its points in memory.
    Vector2 from = rings.back().back();
    Follow(2 * (from - control * 2 + point).Length(), [&](float t) {
        float s = 1 - t;
        return from * (s * s) + control * (2 * s * t) + point * (t * t);
    });
}

void Outline::CurveTo(Vector2 first, Vector2 second, Vector2 point) {
    Vector2 from = rings.back().back();
    // The second derivative of a cubic runs straight from one end to the other, so the larger of
    // its end values bounds the bend.
    float bend = 6 * std::max((from - first * 2 + second).Length(), (first - second * 2 + point).Length());
    Follow(bend, [&](float t) {
        float s = 1 - t;
        return from * (s * s * s) + first * (3 * s * s * t) + second * (3 * s * t * t) + point * (t * t * t);
    });
}

void Outline::Close() {
    std::vector<Vector2>& ring = rings.back();
    while (ring.size() > 1 && ring.back() == ring.front()) ring.pop_back();
    // The side back to the first corner is implied. Fewer than three corners enclose nothing.
    if (ring.size() < 3) rings.pop_back();
}

void Outline::Unite() {
    constexpr float steps = 1 << 16;  // the library counts in whole numbers
    ClipperLib::Paths strokes(rings.size()), united;
    for (std::size_t i = 0; i < rings.size(); ++i)
        for (Vector2 point : rings[i])
            strokes[i].emplace_back(std::lround(point.x * steps), std::lround(point.y * steps));
    // Strokes that run the same way add up and stay filled where they overlap; a ring that runs
    // the other way brings the count to zero and stays a hole.
    ClipperLib::SimplifyPolygons(strokes, united, ClipperLib::pftNonZero);
    rings.clear();
    for (const ClipperLib::Path& ring : united) {
        rings.emplace_back();
        for (const ClipperLib::IntPoint& point : ring)
            rings.back().push_back({static_cast<float>(point.X) / steps, static_cast<float>(point.Y) / steps});
    }
}

float Outline::Length() const {
    // The first corner is measured from the last one, so the closing side counts too.
    float length = 0;
    for (const std::vector<Vector2>& ring : rings)
        for (std::size_t i = 0; i < ring.size(); ++i) length += (ring[i] - ring[i ? i - 1 : ring.size() - 1]).Length();
    return length;
}

Rect Outline::Bounds() const {
    if (rings.empty()) return {};
    // Starts at a real corner, since starting at zero would stretch the box to the origin.
    Vector2 low = rings.front().front(), high = low;
    for (const std::vector<Vector2>& ring : rings)
        for (Vector2 point : ring) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    return Rect::Between(low, high);
}

}
