/*
 * Works out where each sign of the fitted lines stands, then writes quads for them. The
 * constructor does all placing, and WriteSprites and WriteLetters both walk its result. The places
 * point into the layout's signs and spans, so the layout has to outlive the writer. Letters are
 * written in whole layers, from the lowest to the highest.
 */
#include "engine/ui/text/TextWriter.h"

#include "engine/ui/text/GlyphPages.h"

namespace Engine {

namespace {

constexpr float SoftEdge = 1.5f;  // units around a letter that its last pixels may need

}

TextWriter::TextWriter(const TextLayout& layout, const TextFit& fit, float lineSpacing, const Rect& rect,
                       Vector2 alignment)
    : size(fit.size) {
    placed.reserve(layout.Signs().size());
    float height = fit.lines.Height(lineSpacing) * size;
    // With y up, a text 40 high in a rect from 0 to 100 has its top at 100, 70 or 40 for an
    // alignment of 1, 0.5 or 0. A text higher than the rect reaches out on the side away from its
    // alignment, or on both when centred.
    float top = rect.y + height + (rect.height - height) * alignment.y;
    for (const TextLayout::Line& line : fit.lines.lines) {
        float lineHeight = line.scale * Font::LineHeight * size;
        // Must match Lines::Height, which spaces all lines but the first, or the block would miss
        // the place worked out above.
        if (&line != &fit.lines.lines.front()) top -= lineHeight * (lineSpacing - 1);
        float middle = top - lineHeight / 2;
        float x = rect.x + (rect.width - line.width * size) * alignment.x;
        for (std::size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Sign& sign = layout.Signs()[i];
            const TaggedText::Span& span = layout.SpanOf(sign);
            // Smaller letters stand on the same line as the larger ones beside them.
            float baseline =
                layout.MainFont().Baseline() * (line.scale - span.scale) + sign.font->Baseline() * span.scale;
            // Sprites are centred on the line, letters stand on the baseline. With one font the
            // two parts add up to its baseline times the line's scale, whatever the scale of the
            // span.
            placed.push_back({&sign, &span, {x, span.sprite ? middle : middle + baseline * size}});
            x += sign.advance * size;
        }
        top -= lineHeight;
    }
}

void TextWriter::WriteSprites(UiMesh& mesh, const Color& color) const {
    for (const Placed& place : placed) {
        Sprite* sprite = place.span->sprite.Get();
        if (!sprite) continue;
        // Signs that belong together overlap, each by the same on both sides.
        Vector2 full = sprite->Size() * (Font::LineHeight * place.span->scale * size / sprite->Size().y);
        float x = place.origin.x + (place.sign->advance * size - full.x) / 2;
        mesh.UseTexture(sprite->Page());
        mesh.AddQuad({x, place.origin.y - full.y / 2, full.x, full.y}, sprite->Area(), color);
    }
}

// All letters of a text once. Outlines lie below all letters, or they would cover their neighbours.
struct TextWriter::Layer {
    float growth = 0;  // beyond the letters' edges
    float drop = 0;    // below their place
    Color color;
    bool takesTags = false;  // and with them their colours
};

// The shadow is the outline once more, set lower, so an outline without opacity leaves out both.
// The outline's alpha is multiplied by the label's so that they fade together.
void TextWriter::WriteLetters(UiMesh& mesh, const Color& color, const TextStyle* style) const {
    if (style && style->Outline().a > 0) {
        Color outline = style->Outline();
        outline.a *= color.a;
        if (style->Shadow() > 0) WriteLayer(mesh, {style->OutlineWidth(), style->Shadow(), outline});
        WriteLayer(mesh, {style->OutlineWidth(), 0, outline});
    }
    WriteLayer(mesh, {0, 0, color, true});
}

void TextWriter::WriteLayer(UiMesh& mesh, const Layer& layer) const {
    for (const Placed& place : placed) {
        const Font& font = *place.sign->font;
        const GlyphPages::Place& found = GlyphPages::Find(font.Face(), place.sign->glyph);
        // Spaces have no page, and the sign of a sprite has no letter.
        if (!found.page || place.span->sprite) continue;
        float scale = place.span->scale * size;
        // Dense letters take less of the font's boldness, but the outline's width is added in
        // full.
        float boldness = font.Growth() * found.roomToGrow, growth = boldness + layer.growth;
        // The soft edge is in units while places are in parts of the font size: at a scale of 30
        // it becomes 0.05. Too small a margin would cut the outline off at the quad's edge.
        GlyphPages::Place glyph = found.CutTo(growth * DistanceField::LongestCorner + SoftEdge / scale);
        float edge = GlyphPages::FieldOver(boldness), outerEdge = GlyphPages::FieldOver(growth);
        if (layer.growth > 0) mesh.UseGlyphOutlines(glyph.page, edge, outerEdge);
        else mesh.UseGlyphs(glyph.page, edge);
        Color color = layer.color;
        // The tag replaces the colour but still fades with the label: 0.5 in both shows 0.25.
        if (layer.takesTags && place.span->color) color = place.span->color->WithAlpha(place.span->color->a * color.a);
        // The sign's offset already holds the span's scale and is only multiplied by the size.
        // Drop and box don't, so they take the full scale.
        Vector2 origin = place.origin + place.sign->offset * size - Vector2{0, layer.drop * scale};
        mesh.AddQuad(Rect::Between(origin + glyph.box.Low() * scale, origin + glyph.box.High() * scale), glyph.area,
                     color);
    }
}

}
