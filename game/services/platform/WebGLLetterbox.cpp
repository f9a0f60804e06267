/*
 * Compares the window size with the last one seen on each frame, and on a change resizes to the
 * largest 9 to 16 picture that fits.
 */
#include "game/services/platform/WebGLLetterbox.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/device/Window.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Screen.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WebGLLetterbox)

Vector2 WebGLLetterbox::Fit(Vector2 window) {
    Vector2 picture = window;
    // The side that is too long gives way: 1600 by 1600 becomes 900 by 1600.
    if (window.x / window.y > DESIGN_ASPECT) picture.x = window.y * DESIGN_ASPECT;
    else picture.y = window.x / DESIGN_ASPECT;
    // Neither side falls below 2 pixels, however small the window.
    auto whole = [](float length) { return static_cast<float>(std::max(Numbers::ToInteger(length), 2)); };
    return {whole(picture.x), whole(picture.y)};
}

void WebGLLetterbox::OnFrame() {
    Vector2 window = Screen::Size();
    // Fit divides by the height, so an empty window must not reach it.
    if (window == lastWindow || window.x <= 0 || window.y <= 0) return;
    lastWindow = window;
    Vector2 picture = Fit(window);
    Window::Resize(static_cast<int>(picture.x), static_cast<int>(picture.y));
}

}
