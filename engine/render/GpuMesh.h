#pragma once

namespace Engine {

class Mesh;

// What the graphics card has of a mesh.
class GpuMesh {
public:
    explicit GpuMesh(const Mesh&) {}
};

}
