#pragma once

#include <vector>

#include "engine/ui/Canvas.h"

namespace Engine {

// Drives canvases, layout and pointer events.
class Interface {
public:
    static void DeliverPointerEvents();
    static void UpdateLayout();  // what has become due, scroll views and text included

    // Canvases that are seen and have a picture of their own, from back to front. CanvasDrawer draws them:
    //
    //     for (Canvas* canvas : Interface::ScreenCanvases()) CanvasDrawer::DrawOnScreen(*canvas);
    static std::vector<Canvas*> ScreenCanvases();
    static std::vector<Canvas*> WorldCanvases();

private:
    friend class Canvas;
    static std::vector<Canvas*> ShownCanvases(bool inWorld);
    static void AddCanvas(Canvas& canvas);
    static void FollowScreen();
};

}
