#pragma once

#include "engine/ui/UiMesh.h"
#include "engine/ui/text/DistanceField.h"
#include "engine/ui/text/Typeface.h"

namespace Engine {

// The textures that hold the letters as distance fields. A letter gets its place when it is first shown, and its pixels
// before the picture that shows it is drawn.
class GlyphPages {
public:
    static constexpr int PageSize = 2048;

    struct Place {
        Texture* page = nullptr;  // empty: nothing to be seen, like a space
        TextureArea area;
        Rect box;              // from the letter's origin, in parts of the font size
        float roomToGrow = 1;  // less for letters of many strokes, whose gaps would close

        // Both reach far beyond the letter. This cuts them down to so much around it, to save pixels.
        Place CutTo(float margin) const;
    };
    static const Place& Find(const Typeface& face, std::uint32_t glyph);

    // How much the field changes over a part of the font size, and from one side of the texture to the other.
    static float FieldOver(float length) { return length * DistanceField::PixelsPerSize / (2 * DistanceField::Reach); }
    static constexpr float FieldChange = static_cast<float>(PageSize) / (2 * DistanceField::Reach);

    // Before drawing: everything that was asked for has its pixels afterwards.
    static void Prepare();
};

}
