#pragma once

#include "engine/core/Matrix.h"

namespace Engine {

class Canvas;

// Draws the pictures of canvases with OpenGL, into whatever is drawn into at that moment.
class CanvasDrawer {
public:
    // Overlay and camera canvases.
    static void DrawOnScreen(Canvas& canvas);
    static void Draw(Canvas& canvas, const Matrix4& worldToClip);
};

}
