#pragma once

#include <cstddef>
#include <cstdint>

namespace Engine {

class Mesh;

// What the graphics card has of a mesh: its skin, and behind it in the same list the triangles of the line around it,
// turned inside out, so that one call draws both.
class GpuMesh {
public:
    explicit GpuMesh(const Mesh& mesh);
    ~GpuMesh();
    GpuMesh(const GpuMesh&) = delete;
    GpuMesh& operator=(const GpuMesh&) = delete;

    bool IsSkinned() const { return isSkinned; }
    // Another context has forgotten it.
    bool IsLost() const;
    void Draw(bool withOutline, int copies = 1) const;

private:
    int context;
    bool isSkinned;
    unsigned layout = 0, vertices = 0, indices = 0;
    int skinCount = 0, outlineCount = 0;  // of indices
};

}
