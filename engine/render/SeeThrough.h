#pragma once

#include "engine/render/SeeThroughList.h"
#include "engine/render/ShaderProgram.h"

namespace Engine {

class ParticleSystem;
struct View;

// Draws the see-through things of the world with one call, and particle systems among the canvases of the screen.
class SeeThrough {
public:
    SeeThrough();
    ~SeeThrough();
    SeeThrough(const SeeThrough&) = delete;
    SeeThrough& operator=(const SeeThrough&) = delete;

    // All answer how many draw calls it took.
    int Draw(const View& view);
    // With a dark spot on the floor below everything that would throw a shadow.
    int DrawWithSpots(const View& view);
    int DrawOnScreen(const std::vector<ParticleSystem*>& systems, Vector2 screen);

private:
    void Collect(const View& view);
    void AddSpots(const View& view);
    int Send(const Matrix4& toClip);

    ShaderProgram program;
    int toClipUniform;
    unsigned layout = 0, points = 0, indices = 0;
    SeeThroughList list;
};

}
