#pragma once

namespace Engine {

// Somewhere to draw that is not the screen: a colour texture and, if wanted, a depth buffer behind it.
class Framebuffer {
public:
    enum class Depth { None, Buffer, Texture };

    explicit Framebuffer(Depth depth) : depth(depth) {}
    ~Framebuffer();
    Framebuffer(const Framebuffer&) = delete;
    Framebuffer& operator=(const Framebuffer&) = delete;

    // Ready to be drawn into, with everything remade when the size or the graphics context has changed.
    void Bind(int width, int height);
    // The same around a texture that belongs to somebody else.
    void BindAround(unsigned texture, int width, int height);

    unsigned ColorTexture() const { return color; }
    unsigned DepthTexture() const { return depthTexture; }
    int Width() const { return width; }
    int Height() const { return height; }

private:
    void Make(unsigned foreignColor);
    void Release();

    Depth depth;
    int context = 0, width = 0, height = 0;
    bool ownsColor = false;
    unsigned framebuffer = 0, color = 0, depthBuffer = 0, depthTexture = 0;
};

}
