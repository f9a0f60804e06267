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

// How a glyph is drawn from its distance field. All distances are fractions of the field's range: a texel of 0.5 lies on
// the glyph's edge, 1 is deepest inside, 0 farthest outside.
struct GlyphStyle {
    float growth = 0;            // makes the letter bolder, or thinner when negative
    Color outlineColor;
    float outlineWidth = 0;      // outside the letter; 0: none
    Color shadowColor = Color::Clear;
    Vector2 shadowOffset;        // to the right and down, in texture coordinates; the quad must have room for it
};

struct UiVertex {
    float x = 0, y = 0, z = 0;
    float u = 0, v = 0;
    Rgba color;
    Rgba outlineColor, shadowColor;
    std::int16_t shadowU = 0, shadowV = 0;         // fractions of 32767
    std::uint8_t growth = 128, outlineWidth = 0;   // fractions of 255; growth counts from 128
    std::uint8_t saturation = 255;                 // filled in by the canvas
    std::uint8_t slot = 0;                         // the texture among those of its draw call, by the canvas as well

    static constexpr std::uint8_t NoTexture = 0x7f;
    static constexpr std::uint8_t IsGlyph = 0x80;  // added to the slot
};

// The picture of one graphic: quads in drawing order, in the space of the graphic's rect (the pivot is 0, 0; y up).
//
//     mesh.UseGlyphs(page, style);                 // for all quads from here on
//     mesh.AddQuad(place, {0.1f, 0.2f, 0.15f, 0.3f}, color);
class UiMesh {
public:
    void Clear();

    // Without a texture quads are filled with their colour.
    void UseTexture(Texture* texture);
    void UseGlyphs(Texture* texture, const GlyphStyle& style);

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
