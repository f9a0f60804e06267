/*
 * Shapes a text once into signs with advances, then breaks these into lines for whatever width is
 * asked. Shaper cuts the letters into runs of one font, has the typeface shape each run, and joins
 * every glyph with its span and its line break. Break only adds up advances and changes nothing in
 * the layout, so TextFit can try many sizes on the same one.
 */
#include "engine/ui/text/TextLayout.h"

#include <linebreak.h>

#include <algorithm>

#include "engine/core/Utf8.h"

namespace Engine {

namespace {

constexpr float Slack = 0.001f;  // a rect as wide as its text must hold it

// What may follow each letter.
std::vector<char> FindBreaks(const std::u32string& letters) {
    // The library must be set up once before its first use.
    static const bool isReady = (init_linebreak(), true);
    std::vector<char> breaks(isReady ? letters.size() : 0);
    if (!letters.empty())
        set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(letters.data()), letters.size(), "en", breaks.data());
    return breaks;
}

// Scales the sprite so that its height fills a line: one of 32 by 64 without an advance of its own
// takes half a line height. A sprite without height takes no room, which also avoids dividing by
// zero.
float AdvanceOf(const Sprite& sprite) {
    float advance = sprite.Advance() > 0 ? sprite.Advance() : sprite.Size().x;
    return sprite.Size().y > 0 ? advance * Font::LineHeight / sprite.Size().y : 0;
}

// Parts a text where another font takes over, since each font can only fit its own letters to each other.
class Shaper {
public:
    Shaper(const TaggedText& text, float tracking) : text(text), tracking(tracking), breaks(FindBreaks(text.letters)) {}

    // In "ab\ncd" the line feed at 2 closes the run 0 to 2 and becomes a sign by itself; the run 3
    // to 5 follows after the loop. White space stays in the run around it, so it never splits one.
    std::vector<TextLayout::Sign> Shape(const Font& font) {
        const std::u32string& letters = text.letters;
        const Font* current = &font;
        std::size_t start = 0;
        for (std::size_t i = 0; i < letters.size(); ++i) {
            bool standsAlone = letters[i] == U'\n' || letters[i] == TaggedText::Picture;
            if (!standsAlone && Utf8::IsWhiteSpace(letters[i])) continue;  // every font has them
            const Font* next = standsAlone ? &font : &font.For(letters[i]);
            if (next != current || standsAlone) AddRun(*current, std::exchange(start, i), i);
            current = next;
            if (!standsAlone) continue;
            // Line feeds and sprites have no glyph to draw. They are added directly, because
            // AddRun would show the missing glyph as an unknown letter.
            Add(font, {Typeface::Missing, i, 0, {}});
            start = i + 1;
        }
        AddRun(*current, start, letters.size());
        return std::move(signs);
    }

private:
    void AddRun(const Font& font, std::size_t first, std::size_t end) {
        // Happens when the text, or what follows a line feed, begins with a letter of another
        // font.
        if (first == end) return;
        glyphs.clear();
        font.Face().Shape(text.letters, first, end, glyphs);
        for (const Typeface::Glyph& glyph : glyphs)
            if (glyph.id != Typeface::Missing) Add(font, glyph);
            else AddUnknown(font, glyph.letter);
    }

    // A letter that no font has.
    void AddUnknown(const Font& font, std::size_t letter) {
        const Font& other = font.For(Utf8::Replacement);
        std::vector<Typeface::Glyph> sign;
        other.Face().Shape({&Utf8::Replacement, 1}, 0, 1, sign);
        // The sign was shaped from a text of its own; Add needs the place in the real text to find
        // its span and line break.
        sign.front().letter = letter;
        Add(other, sign.front());
    }

    // The span only moves forward, so glyphs must arrive in the order of their letters.
    void Add(const Font& font, const Typeface::Glyph& glyph) {
        char32_t letter = text.letters[glyph.letter];
        while (span + 1 < text.spans.size() && text.spans[span + 1].first <= glyph.letter) ++span;
        const TaggedText::Span& look = text.spans[span];
        // Tracking is scaled along with the letter, and sprites get none.
        float advance = letter == U'\n' ? 0 : look.sprite ? AdvanceOf(*look.sprite) : glyph.advance + tracking;
        signs.push_back({&font, glyph.id, span, advance * look.scale, glyph.offset * look.scale,
                         Utf8::IsWhiteSpace(letter), breaks[glyph.letter] == LINEBREAK_ALLOWBREAK, letter == U'\n'});
    }

    const TaggedText& text;
    float tracking;
    std::vector<char> breaks;
    std::vector<Typeface::Glyph> glyphs;
    std::uint32_t span = 0;
    std::vector<TextLayout::Sign> signs;
};

}

// The signs are shaped from the member text, not from the parameter, which is empty-handed after
// the move. So text must stay declared before signs.
TextLayout::TextLayout(TaggedText taken, const Font& font, float tracking)
    : text(std::move(taken)), font(font), signs(Shaper(text, tracking).Shape(font)) {}

// With five signs "ab cd" of 1 each and a width of 3, the chance after the space is 3. The c
// brings x to 4, so the line takes 0 to 3 and the next one starts at 3.
TextLayout::Lines TextLayout::Break(float width) const {
    Lines lines;
    std::size_t first = 0, lastChance = 0;
    float x = 0;
    for (std::size_t i = 0; i < signs.size(); ++i) {
        x += signs[i].advance;
        if (signs[i].endsLine) {
            AddLine(lines, first, i);
            first = lastChance = i + 1;
            x = 0;
        } else if (x > width + Slack && !signs[i].isSpace && i > first) {
            // Without a chance since the line began, the word is cut before this sign. Spaces may
            // hang over the edge, and the first sign of a line stays however narrow the rect is,
            // so the loop always moves on.
            lines.cutWords |= lastChance == first;
            std::size_t end = lastChance == first ? i : lastChance;
            AddLine(lines, first, end);
            first = lastChance = end;
            // The loop's own step then lands on the first sign of the new line, which is measured
            // again from zero.
            i = end - 1;
            x = 0;
        } else if (signs[i].mayEndLine) lastChance = i + 1;
    }
    // A line feed at the very end leaves an empty last line here.
    if (!signs.empty()) AddLine(lines, first, signs.size());
    return lines;
}

void TextLayout::AddLine(Lines& lines, std::size_t first, std::size_t end) const {
    Line line{first, end, 0, 0};
    float x = 0;
    for (std::size_t i = first; i < end; ++i) {
        x += signs[i].advance;
        // Spaces count only once something visible follows them.
        if (!signs[i].isSpace) line.width = x;
        line.scale = std::max(line.scale, SpanOf(signs[i]).scale);
    }
    // An empty line has no signs to take a scale from, but keeps its normal height.
    if (line.scale == 0) line.scale = 1;
    lines.width = std::max(lines.width, line.width);
    lines.lines.push_back(line);
}

// Spacing applies from the second line on: three equal lines at 1.5 are 1 + 1.5 + 1.5 = 4 line
// heights.
float TextLayout::Lines::Height(float spacing) const {
    float height = 0;
    for (const Line& line : lines) height += line.scale * Font::LineHeight * (&line == &lines.front() ? 1 : spacing);
    return height;
}

}
