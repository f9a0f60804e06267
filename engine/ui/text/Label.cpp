/*
 * Keeps a text shaped and fitted between frames and draws it from there. Shaped makes the layout
 * when it is missing, and Fitted adds the lines for the present rect; measuring and Build go
 * through these two. Setters that change letters, size or line ends drop the layout through
 * MarkReshaped, while alignment only matters when quads are written and leaves it alone.
 */
#include "engine/ui/text/Label.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/text/TextFit.h"
#include "engine/ui/text/TextWriter.h"

namespace Engine {

ENGINE_COMPONENT(Label)

struct Label::Shape {
    TextLayout layout;
    // Differs from an empty rect too, so a new shape isn't taken for one whose lines are made.
    Vector2 rect{-1, -1};  // that the lines were made for
    TextFit fit = {};
};

namespace {

// Whether the value is another one now.
template <class T>
bool Change(T& value, T newValue) {
    if (value == newValue) return false;
    value = std::move(newValue);
    return true;
}

}

// Defined here, where Shape is complete, since the unique_ptr must be able to delete it.
Label::Label() = default;
Label::~Label() = default;

void Label::MarkReshaped() {
    shape = nullptr;
    MarkResized();
}

void Label::SetText(std::string newText) {
    if (Change(text, std::move(newText))) MarkReshaped();
}

void Label::SetReadsTags(bool reads) {
    if (Change(readsTags, reads)) MarkReshaped();
}

void Label::SetStyle(TextStyle* newStyle) {
    if (Change(style, Ref<TextStyle>(newStyle))) MarkReshaped();
}

void Label::SetFontSize(float newSize) {
    if (Change(size, newSize)) MarkReshaped();
}

void Label::SetSmallestFontSize(float smallest) {
    if (Change(smallestSize, smallest)) MarkReshaped();
}

void Label::SetAlignment(Alignment alignment) {
    if (Change(align, alignment)) MarkChanged();
}

void Label::SetWraps(bool newWraps) {
    if (Change(wraps, newWraps)) MarkReshaped();
}

// Without a font or with a size of 0 nothing is kept, so the next call tries again. The font size
// goes into the tags' scales, which is why SetFontSize must reshape as well.
Label::Shape* Label::Shaped() {
    if (shape) return shape.get();
    const Font* used = font ? font.Get() : Font::Default();
    if (!used || size <= 0) return nullptr;
    TaggedText tagged = readsTags ? TaggedText::Read(text, size, spriteFolder) : TaggedText::Plain(text);
    shape.reset(new Shape{TextLayout(std::move(tagged), *used, style ? style->Tracking() : 0)});
    return shape.get();
}

Label::Shape* Label::Fitted() {
    Shape* fitted = Shaped();
    Vector2 rect = Transform().Size();
    if (!fitted || fitted->rect == rect) return fitted;
    fitted->rect = rect;
    fitted->fit = TextFit::Into(rect, fitted->layout, {size, smallestSize, wraps, lineSpacing});
    return fitted;
}

float Label::ShownFontSize() { return Fitted() ? shape->fit.size : size; }

float Label::PreferredWidth() { return Shaped() ? shape->layout.Break(TextLayout::Endless).width * size : 0; }

float Label::PreferredHeight() {
    if (!Shaped()) return 0;
    // Layouts count in parts of the font size: a rect 420 wide holds 10 at size 42. Shaped has
    // already turned away a size of 0.
    float width = wraps ? Transform().Width() / size : TextLayout::Endless;
    return shape->layout.Break(width).Height(lineSpacing) * size;
}

float Label::RenderedWidth() { return Fitted() ? shape->fit.lines.width * shape->fit.size : 0; }
float Label::RenderedHeight() { return Fitted() ? shape->fit.lines.Height(lineSpacing) * shape->fit.size : 0; }

void Label::Build(UiMesh& mesh) {
    if (!Fitted()) return;
    int place = static_cast<int>(align);
    // The alignments are numbered in rows of three from the top left. Right is 5: column 2 gives x
    // = 1, and row 1 gives y = 0.5.
    Vector2 alignment{static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
    TextWriter writer(shape->layout, shape->fit, lineSpacing, Transform().LocalRect(), alignment);
    writer.WriteSprites(mesh, tintsSprites ? OwnColor() : Color::White.WithAlpha(Alpha()));
    writer.WriteLetters(mesh, OwnColor(), style.Get());
}

}
