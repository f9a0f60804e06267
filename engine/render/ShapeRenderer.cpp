#include "engine/render/ShapeRenderer.h"

#include <array>

#include "engine/render/SeeThroughList.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(ShapeRenderer)

namespace {

constexpr int Corners = 72;  // of a full circle

// Builds a shape from points of the object's floor plane.
class FlatShape {
public:
    FlatShape(SeeThroughList& list, const SceneObject& object, const Color& color, bool isGlow)
        : list(list), toWorld(object.ToWorld()), color(color), isGlow(isGlow) {
        list.BeginPart(toWorld.Position());
        // One pixel of fading smooths an edge.
        softness = list.PixelAt(toWorld.Position()) / std::max(toWorld.Axis(0).Length(), 1e-4f);
    }

    struct Row {
        float radius, strength;
    };
    // From one angle to another, strength changing from row to row.
    void AddArc(std::span<const Row> rows, float from, float to, int steps) {
        auto count = static_cast<std::uint32_t>(rows.size());
        for (int step = 0; step <= steps; ++step) {
            float angle = from + (to - from) * static_cast<float>(step) / static_cast<float>(steps);
            std::uint32_t first = 0;
            for (std::uint32_t row = 0; row < count; ++row) {
                Vector2 point = Vector2{std::sin(angle), std::cos(angle)} * std::max(rows[row].radius, 0.0f);
                std::uint32_t added = Add(point, rows[row].strength);
                if (row == 0) first = added;
            }
            if (step == 0) continue;
            for (std::uint32_t row = 0; row + 1 < count; ++row) AddQuad(first - count + row, first + row);
        }
    }
    std::array<Row, 4> Band(float inner, float outer) const {
        return {Row{inner - softness, 0}, Row{inner, 1}, Row{outer, 1}, Row{outer + softness, 0}};
    }

    // A straight bar between two points.
    void AddBar(Vector2 from, Vector2 to, float width) {
        Vector2 way = (to - from).Normalized();
        Vector2 side{way.y, -way.x};
        std::uint32_t first = 0;
        for (Vector2 end : {from, to})
            for (auto [distance, strength] : {Row{-width / 2 - softness, 0}, Row{-width / 2, 1}, Row{width / 2, 1}, Row{width / 2 + softness, 0}}) {
                std::uint32_t added = Add(end + side * distance, strength);
                if (end == from && strength == 0 && distance < 0) first = added;
            }
        for (std::uint32_t row = 0; row < 3; ++row) AddQuad(first + row, first + 4 + row);
    }

    std::uint32_t Add(Vector2 point, float strength) {
        return list.AddPoint(toWorld.TransformPoint({point.x, 0, point.y}), color.WithAlpha(color.a * strength), isGlow);
    }
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) { list.AddTriangle(a, b, c); }

private:
    void AddQuad(std::uint32_t a, std::uint32_t b) {
        list.AddTriangle(a, a + 1, b);
        list.AddTriangle(a + 1, b + 1, b);
    }

    SeeThroughList& list;
    const Matrix4& toWorld;
    Color color;
    bool isGlow;
    float softness;
};

}

void ShapeRenderer::AddTo(SeeThroughList& list) const {
    Color shown = color * ValueOf("_BaseColor", Color::White);
    shown.a *= ValueOf("_Alpha", Color::White).r;
    FlatShape flat(list, Object(), shown, isGlow);
    constexpr float Circle = 2 * Pi;
    switch (shape) {
        case Shape::Disc: {
            std::array rows{FlatShape::Row{radius * hole, inner}, FlatShape::Row{radius, outer}};
            return flat.AddArc(rows, 0, Circle, Corners);
        }
        case Shape::Ring: return flat.AddArc(flat.Band(radius - width, radius), 0, Circle, Corners);
        case Shape::Dashes: {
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
            for (std::uint32_t i : {0u, 1u}) {
                std::uint32_t lower = first + 5 - i;
                flat.AddTriangle(first + i, first + i + 1, lower);
                flat.AddTriangle(first + i + 1, lower - 1, lower);
            }
            return;
        }
        case Shape::Beam: return flat.AddBar({0, 0}, {0, radius}, width);
        case Shape::Star: {
            std::uint32_t middle = flat.Add({0, 0}, inner);
            int corners = count * 2;
            for (int i = 0; i < corners; ++i) {
                float angle = Circle * static_cast<float>(i) / static_cast<float>(corners);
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
    if (shape == Shape::Beam) local = {{0, 0, radius / 2}, {width / 2, 0, radius / 2}};
    return local.Transformed(Object().ToWorld());
}

}
