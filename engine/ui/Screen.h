#pragma once

#include <optional>

#include "engine/core/Rect.h"

namespace Engine {

// The screen in pixels, y up.
class Screen {
public:
    static float Width();
    static float Height();
    static Vector2 Size() { return {Width(), Height()}; }

    // The part that no notch, rounded corner or system bar covers.
    static Rect SafeArea();
    // From the device, or from a test; nothing: the whole screen.
    static void SetSafeArea(std::optional<Rect> area);
    // The same for a window that changes its size: what is covered at each edge.
    static void SetNotch(Insets covered);
};

}
