#pragma once

#include "engine/ui/text/TextLayout.h"

namespace Engine {

// The lines of a text in a rect, and how large its letters can be there.
struct TextFit {
    struct Wishes {
        float size, smallestSize;  // smaller letters are taken when the text doesn't fit otherwise; 0: never
        bool wraps;
        float lineSpacing;
    };
    static TextFit Into(Vector2 rect, const TextLayout& layout, const Wishes& wishes);

    float size = 0;
    TextLayout::Lines lines;
};

}
