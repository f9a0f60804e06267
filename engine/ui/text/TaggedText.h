#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Sprite.h"

namespace Engine {

// A text taken apart: its letters, and what its tags say about them.
//
//     <color=#FFE58A>12</color>   <size=28>pieces</size>   <size=80%>   <sprite name="number_01">
//
// A tag that can't be followed is a part of the text. One that isn't closed goes on to the end.
struct TaggedText {
    static constexpr char32_t Picture = U'\uFFFC';  // stands for a sprite

    // From its first letter up to that of the next span.
    struct Span {
        std::size_t first = 0;
        std::optional<Color> color;  // else that of the label
        float scale = 1;             // of the label's font size
        Ref<Sprite> sprite;          // of its only letter
    };

    static TaggedText Read(std::string_view text, float fontSize, const std::string& spriteFolder);
    static TaggedText Plain(std::string_view text);

    std::u32string letters;
    std::vector<Span> spans;  // at least one
};

}
