#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/core/Reference.h"

namespace Engine {

class Texture;

// A colour in four bytes.
struct Rgba {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    Rgba() = default;
    Rgba(const Color& color);
    bool operator==(const Rgba&) const = default;
};

// A part of a texture: fractions of its size, counted from the upper left corner of the picture.
struct TextureArea {
    float left = 0, top = 0, right = 1, bottom = 1;
    BOOST_DESCRIBE_CLASS(TextureArea, (), (left, top, right, bottom), (), ())
};

struct UiVertex {
    float x = 0, y = 0, z = 0;
    float u = 0, v = 0;
    Rgba color;
    std::uint8_t edge = 128, innerEdge = 255;  // of a glyph in its distance field; nothing is drawn farther inside
    std::uint8_t saturation = 255;             // filled in by the canvas
    enum Kind : std::uint8_t { Picture, Filled, Letter };  // Filled: without a texture
    Kind kind = Picture;
};

// The picture of one graphic: quads in drawing order, in the space of the graphic's rect (the pivot is 0, 0; y up).
//
//     mesh.UseTexture(page);                       // for all quads from here on
//     mesh.AddQuad(place, {0.1f, 0.2f, 0.15f, 0.3f}, color);
class UiMesh {
public:
    void Clear();

    // Without a texture quads are filled with their colour.
    void UseTexture(Texture* texture);
    // Letters from a distance field, whose edge lies where it is 0.5. Growth makes them bolder: it moves the edge by as
    // much outwards.
    void UseGlyphs(Texture* texture, float growth);
    // Only what another growth adds to them.
    void UseGlyphOutlines(Texture* texture, float growth, float outerGrowth);

    void AddQuad(const Rect& place, const TextureArea& source, const Color& color);
    // Upper colour at the upper edge, lower colour at the lower one.
    void AddQuad(const Rect& place, const TextureArea& source, const Color& upper, const Color& lower);
    // Any four corners, going round.
    struct Corner {
        float x, y, u, v;
    };
    void AddQuad(const std::array<Corner, 4>& corners, const Color& color);

    // Quads that share a texture, one after the other.
    struct Run {
        Ref<Texture> texture;
        std::uint32_t firstVertex;
    };
    const std::vector<Run>& Runs() const { return runs; }
    const std::vector<UiVertex>& Vertices() const { return vertices; }  // four a quad
    std::vector<UiVertex>& Vertices() { return vertices; }
    bool IsEmpty() const { return vertices.empty(); }

private:
    void Use(Texture* texture, const UiVertex& newStyle);

    std::vector<UiVertex> vertices;
    std::vector<Run> runs;
    UiVertex style;
};

}
