#pragma once

#include <vector>

#include "engine/ui/Canvas.h"

namespace Engine {

// Drives canvases, layout and pointer events.
class Interface {
public:
    static void DeliverPointerEvents();
    static void UpdateLayout();  // what has become due, scroll views and text included

    // Canvases that are seen and have a picture of their own, from back to front.
    static std::vector<Canvas*> ShownCanvases();

private:
    friend class Canvas;
    static void AddCanvas(Canvas& canvas);
    static void FollowScreen();
};

}
