#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/core/Matrix.h"
#include "engine/scene/Asset.h"

namespace Engine {

// All that stands still in a room, with the light baked into its corners: each knows its colour in shade and in full
// sun, and only the shadow map has to be asked which of them is seen.
class RoomMesh final : public Asset {
public:
    ~RoomMesh() override;

    using Place = std::array<std::uint16_t, 4>;  // part of the way through the bounds; the last is unused
    struct Point {
        Place place;
        std::array<std::uint8_t, 4> inShade, inSun;  // sRGB
    };
    Bounds bounds;
    std::vector<Point> points;
    std::vector<std::uint32_t> triangles;  // what stands comes first and hides the floor behind it
    Bounds casterBounds;                   // of what throws shadows
    std::vector<Place> casterPoints;
    std::vector<std::uint32_t> casterTriangles;

    Place PlaceOf(Vector3 position) const;
    Matrix4 FromPlace() const;  // to the room's own space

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
