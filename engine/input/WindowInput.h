#pragma once

union SDL_Event;

namespace Engine {

// Turns the window's events into reports of the devices.
class WindowInput {
public:
    static void Start();  // after the window was opened
    static void Stop();
    static void Translate(const SDL_Event& event);
    static bool IsTextWanted();
};

}
