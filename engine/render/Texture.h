#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/scene/Asset.h"

namespace Engine {

// A picture on the graphics card. It can be made and written without one: the pixels wait until it is first drawn.
// The interface takes colours as multiplied with their alpha.
class Texture : public Asset {
public:
    enum class Format { Gray, Color };  // one or four bytes a pixel, the first row is the upper one

    // Levels beyond the first are copies of half the size each, for pictures that are shown smaller than they are.
    Texture(int width, int height, Format format, int levels = 1);
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }

    void Write(int x, int y, int partWidth, int partHeight, std::vector<std::uint8_t> pixels, int level = 0);

    // The name OpenGL knows it by, with everything sent that was written since.
    unsigned Handle();

    // An empty one of the graphics card, which doesn't repeat: with an OpenGL format and filter.
    static unsigned Make(int width, int height, unsigned format, unsigned filter, int levels = 1);

protected:
    // The graphics card has forgotten everything; write it again.
    virtual void Restore() {}

private:
    struct Part {
        int x, y, width, height, level;
        std::vector<std::uint8_t> pixels;
    };
    void Create();

    int width, height;
    Format format;
    int levels;
    int context = 0;
    unsigned handle = 0;
    std::vector<Part> unsent;
};

}
