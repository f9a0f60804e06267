/*
 * Turns a flat shape into triangles for a SeeThroughList. AddTo works out the tint and the matrix,
 * and FlatShape then places lines of points whose strength scales their alpha, joining each line
 * to the one before. Discs, rings, dashes and the ends of beams all go through AddArc, while
 * arrows and stars list their own triangles. Points must be added in unbroken order, because
 * triangles find their corners by counting back from the newest index.
 */
#include "engine/render/ShapeRenderer.h"

#include <array>

#include "engine/render/SeeThroughList.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(ShapeRenderer)

namespace {

constexpr int Corners = 72;  // of a full circle

// Builds a shape from points of a plane: x to the right, y forward.
class FlatShape {
public:
    FlatShape(SeeThroughList& list, const Matrix4& toWorld, const Color& color, bool isGlow)
        : list(list), toWorld(toWorld), color(color), isGlow(isGlow) {
        list.BeginPart(toWorld.Position());
        // One pixel of fading smooths an edge.
        softness = list.PixelAt(toWorld.Position()) / std::max(toWorld.Axis(0).Length(), 1e-4f);
    }

    struct Row {
        float radius, strength;
    };
    // Around a middle from one angle to another, strength changing from row to row.
    void AddArc(std::span<const Row> rows, float from, float to, int steps, Vector2 middle = {}) {
        auto count = static_cast<std::uint32_t>(rows.size());
        // One line more than there are steps: a full circle ends on a second copy of its first
        // line, so it closes without wrapping indices.
        for (int step = 0; step <= steps; ++step) {
            float angle = from + (to - from) * static_cast<float>(step) / static_cast<float>(steps);
            // Angle 0 points forward and grows to the right. The radius is held at 0 below,
            // because the soft inner edge of a wide band can fall past the middle.
            Vector2 way{std::sin(angle), std::cos(angle)};
            AddRows(
                rows, [&](float radius) { return middle + way * std::max(radius, 0.0f); }, step > 0 ? count : 0);
        }
    }
    std::array<Row, 4> Band(float inner, float outer) const {
        // Radius 0.9 to 1 with softness 0.01 gives rows at 0.89, 0.9, 1 and 1.01, with strengths
        // 0, 1, 1 and 0.
        return {Row{inner - softness, 0}, Row{inner, 1}, Row{outer, 1}, Row{outer + softness, 0}};
    }
    std::array<Row, 3> Filled(float outer) const { return {Row{0, 1}, Row{outer, 1}, Row{outer + softness, 0}}; }

    // Forward from the middle, with round ends.
    void AddBar(float length, float width) {
        std::array half = Filled(width / 2);
        std::array rows{Row{-width / 2 - softness, 0}, Row{-width / 2, 1}, Row{width / 2, 1},
                        Row{width / 2 + softness, 0}};
        // Two lines across the bar, at its start and its end; only the second has a line to join.
        // The half circles after them cover the front from -90 to 90 degrees and the back from 90
        // to 270.
        for (float end : {0.0f, length})
            AddRows(
                rows,
                [&](float side) {
                    return Vector2{side, end};
                },
                end > 0 ? 4 : 0);
        AddArc(half, -Pi / 2, Pi / 2, 8, {0, length});
        AddArc(half, Pi / 2, Pi * 1.5f, 8);
    }

    std::uint32_t Add(Vector2 point, float strength) {
        return list.AddPoint(toWorld.TransformPoint({point.x, 0, point.y}), color.WithAlpha(color.a * strength),
                             isGlow);
    }
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) { list.AddTriangle(a, b, c); }

private:
    // One more line of points, joined to the last one when that had as many.
    template <class Place>
    void AddRows(std::span<const Row> rows, const Place& place, std::uint32_t joined) {
        std::uint32_t previous = 0;
        for (std::size_t i = 0; i < rows.size(); ++i) {
            std::uint32_t added = Add(place(rows[i].radius), rows[i].strength);
            // Subtracting joined finds the same row on the last line. With two rows, points 0 and
            // 1 followed by 2 and 3 give the triangles 0 1 2 and 1 3 2.
            if (joined > 0 && i > 0) {
                list.AddTriangle(previous - joined, added - joined, previous);
                list.AddTriangle(added - joined, added, previous);
            }
            previous = added;
        }
    }

    SeeThroughList& list;
    Matrix4 toWorld;
    Color color;
    bool isGlow;
    float softness;
};

// The object's place with the picture's own directions.
Matrix4 FacingMatrix(const SeeThroughList& list, const SceneObject& object) {
    // The object's own turn is ignored and its x scale serves both directions. The y column stays
    // zero because the shape has no height.
    float scale = object.AccumulatedScale().x;
    Vector3 x = list.Right() * scale, z = list.Up() * scale, place = object.Position();
    return {{x.x, x.y, x.z, 0, 0, 0, 0, 0, z.x, z.y, z.z, 0, place.x, place.y, place.z, 1}};
}

}

void ShapeRenderer::AddTo(SeeThroughList& list) const {
    Color shown = color * ValueOf("_BaseColor", Color::White);
    // The alpha factor is read from the red channel of its property.
    shown.a *= ValueOf("_Alpha", Color::White).r;
    FlatShape flat(list, facesCamera ? FacingMatrix(list, Object()) : Object().ToWorld(), shown, isGlow);
    constexpr float Circle = 2 * Pi;
    switch (shape) {
        case Shape::Disc: {
            // Only two rows, so the strength runs straight from inner to outer. Radius 2 with a
            // hole of 0.25 starts at 0.5.
            std::array rows{FlatShape::Row{radius * hole, inner}, FlatShape::Row{radius, outer}};
            return flat.AddArc(rows, 0, Circle, Corners);
        }
        case Shape::Ring: return flat.AddArc(flat.Band(radius - width, radius), 0, Circle, Corners);
        case Shape::Dashes: {
            // The lower limit prevents a division by zero; a count of 0 then draws nothing. With
            // 36 dashes a step is 10 degrees, of which 0.56 fills 5.6.
            float step = Circle / static_cast<float>(std::max(count, 1));
            for (int i = 0; i < count; ++i) {
                float start = step * static_cast<float>(i);
                flat.AddArc(flat.Band(radius - width, radius), start, start + step * filled, 2);
            }
            return;
        }
        case Shape::Arrow: {
            // Half as high as wide, its tip at the radius.
            Vector2 tip{0, radius}, left{-radius, 0}, right{radius, 0};
            Vector2 down{0, -width};
            std::uint32_t first = flat.Add(left, 1);
            for (Vector2 corner : {tip, right, right + down, tip + down, left + down}) flat.Add(corner, 1);
            // The corners run left, tip, right, then back along the lower edge, so the partner of
            // corner i is 5 - i. The two arms become 0 1 5, 1 4 5 and 1 2 4, 2 3 4.
            for (std::uint32_t i : {0u, 1u}) {
                std::uint32_t lower = first + 5 - i;
                flat.AddTriangle(first + i, first + i + 1, lower);
                flat.AddTriangle(first + i + 1, lower - 1, lower);
            }
            return;
        }
        case Shape::Beam: return flat.AddBar(radius, width);
        case Shape::Star: {
            std::uint32_t middle = flat.Add({0, 0}, inner);
            int corners = count * 2;
            for (int i = 0; i < corners; ++i) {
                float angle = Circle * static_cast<float>(i) / static_cast<float>(corners);
                // Even corners are the points and odd ones the notches. The remainder in the loop
                // below joins the last corner to the first.
                flat.Add(Vector2{std::sin(angle), std::cos(angle)} * (i % 2 == 0 ? radius : width), 1);
            }
            for (int i = 0; i < corners; ++i)
                flat.AddTriangle(middle, middle + 1 + static_cast<std::uint32_t>(i),
                                 middle + 1 + static_cast<std::uint32_t>((i + 1) % corners));
            return;
        }
    }
}

Bounds ShapeRenderer::WorldBounds() const {
    Bounds local{{}, {radius, 0, radius}};
    // A shape that faces the camera may stand at any angle, so its box needs the radius in height
    // too. A beam starts at the object, so its box is centred half its length ahead.
    if (facesCamera) local.extents.y = radius;
    else if (shape == Shape::Beam) local = {{0, 0, radius / 2}, {width / 2, 0, radius / 2}};
    return local.Transformed(Object().ToWorld());
}

}
