#pragma once

#include "engine/ui/text/Font.h"
#include "engine/ui/text/TaggedText.h"

namespace Engine {

// The signs of a text one after the other, and where its lines may end. All lengths are parts of the font size, so it
// serves every size.
class TextLayout {
public:
    TextLayout(TaggedText text, const Font& font, float tracking);  // tracking: more room between letters

    // A letter, or the sprite of its span.
    struct Sign {
        const Font* font;
        std::uint32_t glyph;
        std::uint32_t span;
        float advance;
        Vector2 offset;
        bool isSpace, mayEndLine, endsLine;
    };
    const Font& MainFont() const { return font; }
    const std::vector<Sign>& Signs() const { return signs; }
    const TaggedText::Span& SpanOf(const Sign& sign) const { return text.spans[sign.span]; }

    struct Line {
        std::size_t first, end;
        float width;  // without the space at its end
        float scale;  // of its largest letters
    };
    struct Lines {
        std::vector<Line> lines;
        bool cutWords = false;  // some were longer than a line
        float width = 0;
        float Height(float spacing) const;  // 1: lines as close as the font wants them
    };
    // Chinese ends a line between any two letters, but no line begins with a comma.
    static constexpr float Endless = 1e9f;
    Lines Break(float width) const;

private:
    void AddLine(Lines& lines, std::size_t first, std::size_t end) const;

    TaggedText text;
    const Font& font;
    std::vector<Sign> signs;
};

}
