#pragma once

#include "engine/ui/UiMesh.h"
#include "engine/ui/text/TextFit.h"
#include "engine/ui/text/TextStyle.h"

namespace Engine {

// Puts the signs of a text into a mesh.
class TextWriter {
public:
    // Alignment 0, 0 is the lower left corner of the rect, 1, 1 the upper right one.
    TextWriter(const TextLayout& layout, const TextFit& fit, float lineSpacing, const Rect& rect, Vector2 alignment);

    void WriteSprites(UiMesh& mesh, const Color& color) const;
    void WriteLetters(UiMesh& mesh, const Color& color, const TextStyle* style) const;

private:
    struct Placed {
        const TextLayout::Sign* sign;
        const TaggedText::Span* span;
        Vector2 origin;  // on the line the letters stand on; of a sprite the middle of its left edge
    };
    struct Layer;
    void WriteLayer(UiMesh& mesh, const Layer& layer) const;

    float size;
    std::vector<Placed> placed;
};

}
