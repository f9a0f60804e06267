#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Matrix.h"

namespace Engine {

// Flat, see-through pictures of one view: signs on the floor, glows, tails, particles. Renderers add theirs; everything
// is put in order from back to front and drawn with one call.
//
//     list.BeginPart(middle);   // what is added from here on belongs together
//     list.AddFan(middle, color, rim, color.WithAlpha(0), true);
class SeeThroughList {
public:
    // Flat pictures are spread out to the right and up. Pixels grow with the distance from the eye, or stay as they are
    // when the slope is 0.
    void Begin(Vector3 right, Vector3 up, Vector3 eye, float pixelSlope);
    Vector3 Right() const { return right; }
    Vector3 Up() const { return up; }
    Vector3 Eye() const { return eye; }
    float PixelAt(Vector3 point) const;

    void BeginPart(Vector3 middle);
    // Display colours; a glow is added to what is behind it.
    std::uint32_t AddPoint(Vector3 position, const Color& color, bool isGlow);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) { indices.insert(indices.end(), {a, b, c}); }

    void AddFan(Vector3 middle, const Color& middleColor, std::span<const Vector3> rim, const Color& rimColor,
                bool isGlow);
    struct BandPoint {
        Vector3 position;
        float width;
        Color color;
    };
    // Turned so that its flat side faces the eye.
    void AddBand(std::span<const BandPoint> band, bool isGlow);

    struct Point {
        Vector3 position;
        std::array<std::uint8_t, 4> color;  // multiplied with its strength; alpha 0 adds
    };
    const std::vector<Point>& Points() const { return points; }
    const std::vector<std::uint32_t>& SortedTriangles();

private:
    struct Part {
        float order;  // higher is further in front
        std::size_t firstIndex;
    };

    Vector3 right, up, eye;
    float pixelSlope = 0;
    std::vector<Point> points;
    std::vector<std::uint32_t> indices, sorted;
    std::vector<Part> parts;
};

}
