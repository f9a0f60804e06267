#pragma once

#include <boost/describe/enum.hpp>
#include <memory>
#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/TextStyle.h"

namespace Engine {

// Shows a text in its rect: on the screen, or in the scene when it hangs below a world canvas.
//
//     <Label text="Open" size="52" style="Outlined"/>
//     <Label text="Your backpack is full." size="44" smallestSize="33" color="#2B1838" align="Left"/>
//
// Texts may hold tags:  <color=#FFE58A>12</color>  <size=28>pieces</size>  <size=80%>  <sprite name="number_01">
// Templates write &lt; for the first sign of a tag.
//
// Everything that is measured is worked out at that moment. It fits the text that was just set, also on an object that
// was never seen.
class Label : public Graphic {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    // Off: tags are shown as they are written.
    void SetReadsTags(bool reads);

    void SetStyle(TextStyle* newStyle);

    float FontSize() const { return size; }
    void SetFontSize(float newSize);
    // Texts that don't fit into the rect get smaller letters, down to this size; 0: always the font size.
    void SetSmallestFontSize(float smallest);
    float ShownFontSize();

    enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
    BOOST_DESCRIBE_NESTED_ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
    void SetAlignment(Alignment alignment);
    // Off: lines end only where the text says so, and may reach beyond the rect.
    void SetWraps(bool newWraps);

    // At the full font size: the longest line without wrapping, and all lines wrapped to the present width.
    float PreferredWidth() override;
    float PreferredHeight() override;
    // As it is shown in its present rect.
    float RenderedWidth();
    float RenderedHeight();

    void Build(UiMesh& mesh) override;

    Label();
    ~Label() override;

protected:
    std::string text;
    bool readsTags = true;
    Ref<Font> font;
    Alignment align = Alignment::Center;

private:
    struct Shape;
    Shape* Shaped();  // empty without a font
    Shape* Fitted();  // with the lines for the present rect
    void MarkReshaped();

    std::string spriteFolder;   // where the sprites of tags lie: "numbers" stands for content/sprites/numbers
    bool tintsSprites = false;  // sprites take the label's colour; they fade with it in any case
    Ref<TextStyle> style;       // empty: bare letters
    float size = 42, smallestSize = 0;
    bool wraps = true;
    float lineSpacing = 1;  // 1: as the font wants it
    std::unique_ptr<Shape> shape;
    BOOST_DESCRIBE_CLASS(Label, (Graphic), (), (text, readsTags, font, align),
                         (spriteFolder, tintsSprites, style, size, smallestSize, wraps, lineSpacing))
};

}
