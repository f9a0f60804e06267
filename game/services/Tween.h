#pragma once

#include <functional>

namespace Tolvane {

// Calls things later, on the clock of the game. A call never outlives the scene it was asked for in.
class Tween {
public:
    // After that many scaled seconds; at once when there is nothing to wait for.
    static void DelayedCall(float delay, std::function<void()> callback);
    // After the frame calls of the next frame, or of a later one.
    static void NextFrame(std::function<void()> callback, int framesOffset = 1);
};

}
