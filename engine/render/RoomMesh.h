#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/core/Matrix.h"
#include "engine/scene/Asset.h"

namespace Engine {

// All that stands still in a room, with the light baked into its corners: each knows its colour in shade and in full sun,
// and only the shadow map has to be asked which of them is seen.
class RoomMesh final : public Asset {
public:
    ~RoomMesh() override;

    struct Point {
        Vector3 position;
        std::array<std::uint8_t, 4> inShade, inSun;  // sRGB
    };
    std::vector<Point> points;
    std::vector<std::uint32_t> triangles;         // what stands comes first and hides the floor behind it
    std::vector<Vector3> casterPoints;            // what throws shadows
    std::vector<std::uint32_t> casterTriangles;
    Bounds bounds;

    // Sends itself to the graphics card at the first call.
    void Draw();
    void DrawCaster();

private:
    struct Buffers {
        unsigned layout = 0, points = 0, indices = 0;
    };
    void Send();

    int context = 0;
    Buffers skin, caster;
};

}
