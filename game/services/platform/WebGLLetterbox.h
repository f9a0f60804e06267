#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Keeps the game upright, 9 to 16, in a window of any shape, as a browser's is. Builds for phones need none.
class WebGLLetterbox : public Component {
public:
    static constexpr float DESIGN_WIDTH = 1080, DESIGN_HEIGHT = 1920, DESIGN_ASPECT = DESIGN_WIDTH / DESIGN_HEIGHT;
    // The largest upright picture in a window, in whole pixels.
    static Vector2 Fit(Vector2 window);

    void OnFrame() override;

private:
    Vector2 lastWindow;
    BOOST_DESCRIBE_CLASS(WebGLLetterbox, (Component), (), (), ())
};

}
