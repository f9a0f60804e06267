/*
 * Turns a text with tags into plain letters and the spans that describe them. Reader goes from one
 * pair of angle brackets to the next, appends the text before it and gives the inside to Follow.
 * Tags change the look through Begin, which starts a new span only once letters have been added.
 * Colours and scales each have a stack of outer values, so that a closing tag brings back what was
 * there before.
 */
#include "engine/ui/text/TaggedText.h"

#include "engine/core/Fields.h"
#include "engine/core/Utf8.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

// Dropping carriage returns makes a Windows line end count as a single line feed.
void AppendLetters(std::u32string& letters, std::string_view text) {
    for (std::size_t position = 0; position < text.size();) {
        char32_t letter = Utf8::Next(text, position);
        if (letter != U'\r') letters += letter == U'\t' ? U' ' : letter;
    }
}

// The value in  size=80%  or  name="number_01".
std::string_view Value(std::string_view tag, std::string_view name) {
    if (!tag.starts_with(name)) return {};
    tag.remove_prefix(name.size());
    if (tag.size() >= 2 && tag.front() == '"' && tag.back() == '"') tag = tag.substr(1, tag.size() - 2);
    return tag;
}

class Reader {
public:
    Reader(float fontSize, const std::string& spriteFolder) : fontSize(fontSize), spriteFolder(spriteFolder) {}

    // Moves the result out, so a Reader serves one text only.
    TaggedText Read(std::string_view text) {
        while (!text.empty()) {
            std::size_t start = text.find('<'), end = text.find('>', start);
            if (end == text.npos) break;
            AppendLetters(result.letters, text.substr(0, start));
            if (!Follow(text.substr(start + 1, end - start - 1))) {
                // Only the sign itself is taken as text, and reading goes on right behind it. In
                // "1 < 2 <size=28>" the first sign pairs up with the last bracket and fails, but
                // the size tag is still found afterwards.
                result.letters += U'<';
                end = start;
            }
            text.remove_prefix(end + 1);
        }
        AppendLetters(result.letters, text);
        return std::move(result);
    }

private:
    // True when the tag is used up, false when it has to be shown as text.
    bool Follow(std::string_view tag) {
        if (tag == "/color") return Close(colors, &TaggedText::Span::color);
        if (tag == "/size") return Close(scales, &TaggedText::Span::scale);
        if (Color color; Color::TryParse(Value(tag, "color="), color))
            return Open(colors, &TaggedText::Span::color, {color});
        if (float scale = ScaleOf(Value(tag, "size=")); scale > 0) return Open(scales, &TaggedText::Span::scale, scale);
        std::string_view name = Value(tag, "sprite name=");
        return !name.empty() && Show(name);
    }

    // At font size 42, "80%" gives 0.8 and "28" gives 0.667. Both refer to the label's size, not
    // to that of an outer tag. Zero stands for a size that can't be read.
    float ScaleOf(std::string_view size) const {
        bool isShare = size.ends_with('%');
        if (isShare) size.remove_suffix(1);
        float number = 0;
        return ParseText(size, number) ? number / (isShare ? 100 : fontSize) : 0;
    }

    // The span that the next letters belong to.
    TaggedText::Span& Begin() {
        TaggedText::Span& last = result.spans.back();
        // No letter has used this span yet, so it can still be changed; <color=...><size=...> in a
        // row makes one span, not two.
        if (last.first == result.letters.size()) return last;
        TaggedText::Span next = last;
        next.first = result.letters.size();
        // Colour and scale carry over, but a sprite belongs to one letter.
        next.sprite = nullptr;
        return result.spans.emplace_back(std::move(next));
    }

    // Each kind of tag has its own stack, so color and size tags may close in crossed order.
    template <class T>
    bool Open(std::vector<T>& outer, T TaggedText::Span::*part, T value) {
        TaggedText::Span& span = Begin();
        outer.push_back(std::exchange(span.*part, value));
        return true;
    }

    // One too many does nothing.
    template <class T>
    bool Close(std::vector<T>& outer, T TaggedText::Span::*part) {
        if (outer.empty()) return true;
        Begin().*part = outer.back();
        outer.pop_back();
        return true;
    }

    bool Show(std::string_view name) {
        std::string path = (spriteFolder.empty() ? "" : spriteFolder + "/") + std::string(name);
        auto* sprite = Resources::Load<Sprite>(path);
        if (!sprite) return false;
        Begin().sprite = sprite;
        result.letters += TaggedText::Picture;
        // Ends the sprite's span at once, or the letters behind it would count as the sprite too.
        Begin();
        return true;
    }

    float fontSize;
    const std::string& spriteFolder;
    // Starts with one span at letter 0, which Begin relies on when it takes the last one.
    TaggedText result{{}, {{}}};
    std::vector<std::optional<Color>> colors;
    std::vector<float> scales;
};

}

TaggedText TaggedText::Read(std::string_view text, float fontSize, const std::string& spriteFolder) {
    return Reader(fontSize, spriteFolder).Read(text);
}

TaggedText TaggedText::Plain(std::string_view text) {
    TaggedText plain{{}, {{}}};
    AppendLetters(plain.letters, text);
    return plain;
}

}
