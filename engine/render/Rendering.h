#pragma once

namespace Engine {

// Draws the frame.
class Rendering {
public:
    static void Start();             // once a graphics context exists
    static void UpdateParticles();   // particles and trails
    static void DrawFrame();
    static void Stop();
};

}
