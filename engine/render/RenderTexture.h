#pragma once

#include "engine/render/Framebuffer.h"
#include "engine/render/Texture.h"

namespace Engine {

// A texture that cameras draw into. Like all textures its first row is the upper one, and its colours are multiplied
// with their alpha.
class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height)
        : Texture(width, height, Format::Color), framebuffer(Framebuffer::Depth::Buffer) {}

    // What is drawn from here on goes into it.
    void Bind() { framebuffer.BindAround(Handle(), Width(), Height()); }

private:
    Framebuffer framebuffer;
};

}
