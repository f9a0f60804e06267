#pragma once

namespace Engine {

// Finds ways over the baked surface and moves the agents along them.
class Navigation {
public:
    static void MoveAgents();  // once a frame, after the frame calls
};

}
