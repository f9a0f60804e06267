#pragma once

#include <algorithm>
#include <array>

#include "engine/core/Vector.h"

namespace Tolvane {

using namespace Engine;

// How large a panel of a menu is, by the length of what it says.
class UIHelper {
public:
    static constexpr float PANEL_HEIGHT = 115;
    static constexpr Vector2 GetPanelSize(int index) {
        constexpr std::array<float, 6> Widths{200, 215, 240, 268, 285, 300};
        bool isKnown = index >= 0 && index < static_cast<int>(Widths.size());
        return {isKnown ? Widths[static_cast<std::size_t>(index)] : Widths.back(), PANEL_HEIGHT};
    }
};

}
