#pragma once

#include "engine/render/Framebuffer.h"
#include "engine/render/ShaderProgram.h"

namespace Engine {

class Material;

// Passes over a whole picture.
class ScreenPasses {
public:
    ScreenPasses();

    // Draws a picture over all that is bound.
    void Copy(unsigned picture) const;
    // The same with its edges smoothed.
    void CopySmoothly(unsigned picture, int width, int height) const;
    // Draws lines where the depth jumps, by the values of a material with the shader "Hidden/FPS/OutlinePostDepth". The
    // picture goes through a second one, at half its size if wanted, and comes back.
    void AddOutlines(Framebuffer& picture, const Material& material, bool atHalfSize, float nearPlane, float farPlane);

private:
    ShaderProgram copy, smooth, outline;
    Framebuffer second{Framebuffer::Depth::None};
};

}
