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

    // Whether it lets nothing be seen of what lies behind it.
    static bool HidesAllBehind(Canvas& canvas);
    // Pictures of sprites and letters that are to be shown soon.
    static void Prepare();
};

}
