#pragma once

namespace Engine {

// Drives canvases, layout and pointer events.
class Interface {
public:
    static void DeliverPointerEvents();
    static void UpdateLayout();  // what has become due, scroll views and text included
};

}
