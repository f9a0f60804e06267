#include "engine/ui/text/Label.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(Label)

namespace {

// Whether the value is another one now.
template <class T>
bool Change(T& value, T newValue) {
    if (value == newValue) return false;
    value = std::move(newValue);
    return true;
}

}

void Label::SetText(std::string newText) {
    if (Change(text, std::move(newText))) MarkResized();
}

void Label::SetReadsTags(bool reads) {
    if (Change(readsTags, reads)) MarkResized();
}

void Label::SetSpriteFolder(std::string folder) {
    if (Change(spriteFolder, std::move(folder))) MarkResized();
}

void Label::SetFont(Font* newFont) {
    if (Change(font, Ref<Font>(newFont))) MarkResized();
}

void Label::SetStyle(TextStyle* newStyle) {
    if (Change(style, Ref<TextStyle>(newStyle))) MarkResized();
}

void Label::SetFontSize(float newSize) {
    if (Change(size, newSize)) MarkResized();
}

void Label::SetSmallestFontSize(float smallest) {
    if (Change(smallestSize, smallest)) MarkResized();
}

void Label::SetAlignment(Alignment alignment) {
    if (Change(align, alignment)) MarkChanged();
}

void Label::SetWraps(bool newWraps) {
    if (Change(wraps, newWraps)) MarkResized();
}

void Label::SetLineSpacing(float spacing) {
    if (Change(lineSpacing, spacing)) MarkResized();
}

float Label::ShownFontSize() { return size; }
float Label::PreferredWidth() { return 0; }
float Label::PreferredHeight() { return 0; }
float Label::RenderedWidth() { return 0; }
float Label::RenderedHeight() { return 0; }
void Label::Build(UiMesh&) {}

}
