#pragma once

#include "engine/render/ShaderProgram.h"

namespace Engine {

class Light;
class ShadowMap;
class WorldLight;
struct View;

// What solid things are lit by.
struct Lighting {
    const WorldLight& world;
    const ShadowMap* shadows = nullptr;  // empty: the sun reaches everything
    const Light* fill = nullptr;
};

// A program whose vertex stage knows the colours of a point in shade and in sun, so that a pixel only asks the shadow
// map which of them is seen. The vertex source calls Finish(point in the world, colour in shade, what the sun adds).
class LitProgram {
public:
    LitProgram(const char* name, const std::string& definitions, const char* vertexSource, int shadowTaps);

    void Use(const View& view, const Lighting& lighting) const;
    int Find(const char* uniform) const { return program.Find(uniform); }

private:
    ShaderProgram program;
    int toClip, toShadow, tap, eye, haze, hazeRange;
    int sun, toSun, above, side, below, fill, toFill, lineDepth;
};

}
