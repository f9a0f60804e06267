#pragma once

namespace Engine {

// Touch, mouse, keys and gamepad as they are in this frame.
class Input {
public:
    // Reads the window's events and fixes the state for the frame.
    static void Sample();
};

}
