#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/core/Color.h"
#include "engine/render/LitProgram.h"

namespace Engine {

class GpuMesh;
class MeshRenderer;
class SkinnedMeshRenderer;
class StillRoom;

// Draws everything solid that a camera sees. Things of one mesh share a draw call, bent ones take one each.
class SolidPainter {
public:
    explicit SolidPainter(int shadowTaps);

    // Answers how many draw calls it took.
    int Draw(const View& view, const Lighting& lighting);

private:
    // As the vertex stage takes it.
    struct Look {
        Color tint;
        Color cover;  // a colour without light, and how much of the lit one it hides
        Color line;   // its alpha is the width in the mesh's own units
    };
    struct Thing {
        MeshRenderer* renderer;
        GpuMesh* mesh;
        bool hasLine;
        Look look;
    };
    void Collect(const View& view);
    static Look LookOf(const MeshRenderer& renderer, const View& view);
    void DrawRooms(const View& view, const Lighting& lighting);
    void DrawBent(const View& view, const Lighting& lighting);
    void DrawShapeBehindFigures(const Thing& thing);
    void SendLook(const Look& shown);
    void DrawPlain(const View& view, const Lighting& lighting);

    LitProgram plain, bent, room;
    int things, bones, look;  // uniforms
    std::vector<Thing> plainThings, bentThings;
    std::vector<StillRoom*> rooms;
    std::vector<float> values;
    int drawCalls = 0;
};

}
