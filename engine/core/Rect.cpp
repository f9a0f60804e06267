#include "engine/core/Rect.h"

#include "engine/core/Fields.h"

namespace Engine {

bool ParseText(std::string_view text, Insets& value) {
    float sides[4];
    if (ParseText(text, sides[0])) {
        value = Insets::All(sides[0]);
        return true;
    }
    for (float& side : sides) {
        text.remove_prefix(std::min(text.size(), text.find_first_not_of(' ')));
        std::string_view number = text.substr(0, text.find(' '));
        if (!ParseText(number, side)) return false;
        text.remove_prefix(number.size());
    }
    value = {sides[0], sides[1], sides[2], sides[3]};
    return text.find_first_not_of(' ') == text.npos;
}

}
