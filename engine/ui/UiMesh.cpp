#include "engine/ui/UiMesh.h"

#include "engine/render/Texture.h"

namespace Engine {

namespace {

std::uint8_t ToByte(float fraction) { return static_cast<std::uint8_t>(Clamp01(fraction) * 255.0f + 0.5f); }

}

Rgba::Rgba(const Color& color) : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}

void UiMesh::Clear() {
    vertices.clear();
    runs.clear();
    style = {};
}

void UiMesh::Use(Texture* texture, const UiVertex& newStyle) {
    style = newStyle;
    auto first = static_cast<std::uint32_t>(vertices.size());
    if (!runs.empty() && runs.back().firstVertex == first) runs.pop_back();  // nothing was drawn with it
    if (runs.empty() || runs.back().texture != texture) runs.push_back({texture, first});
}

void UiMesh::UseTexture(Texture* texture) {
    UiVertex newStyle;
    newStyle.kind = texture ? UiVertex::Picture : UiVertex::Filled;
    Use(texture, newStyle);
}

void UiMesh::UseGlyphs(Texture* texture, float growth) {
    UiVertex newStyle;
    newStyle.kind = UiVertex::Letter;
    newStyle.edge = ToByte(0.5f - growth);
    Use(texture, newStyle);
}

void UiMesh::UseGlyphOutlines(Texture* texture, float growth, float outerGrowth) {
    UseGlyphs(texture, outerGrowth);
    style.innerEdge = ToByte(0.5f - growth);
}

void UiMesh::AddQuad(const Rect& place, const TextureArea& source, const Color& color) {
    AddQuad(place, source, color, color);
}

void UiMesh::AddQuad(const Rect& place, const TextureArea& source, const Color& upper, const Color& lower) {
    AddQuad({{{place.x, place.y, source.left, source.bottom},
              {place.x, place.Top(), source.left, source.top},
              {place.Right(), place.Top(), source.right, source.top},
              {place.Right(), place.y, source.right, source.bottom}}},
            lower);
    if (upper != lower) vertices[vertices.size() - 3].color = vertices[vertices.size() - 2].color = upper;
}

void UiMesh::AddQuad(const std::array<Corner, 4>& corners, const Color& color) {
    if (runs.empty()) UseTexture(nullptr);
    UiVertex vertex = style;
    vertex.color = color;
    for (const Corner& corner : corners) {
        vertex.x = corner.x;
        vertex.y = corner.y;
        vertex.u = corner.u;
        vertex.v = corner.v;
        vertices.push_back(vertex);
    }
}

}
