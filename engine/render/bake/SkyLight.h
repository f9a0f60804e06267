#pragma once

#include <vector>

#include "engine/render/bake/RayTree.h"
#include "engine/render/bake/RoomPieces.h"

namespace Engine {

class WorldLight;

// Measures how much light of the sky reaches a point among the pieces of a room, with what they throw back once.
class SkyLight {
public:
    SkyLight(const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& world);

    struct Measure {
        Vector3 light;          // linear; 1 shows a colour as it was painted
        bool isInside = false;  // the point is stuck in another piece and knows nothing
    };
    Measure At(Vector3 point, Vector3 normal) const;

    const RayTree& Tree() const { return tree; }
    // Towards the sky without anything in the way.
    Vector3 OpenSky() const { return above * 0.667f + side * 0.333f; }

private:
    Vector3 FromSky(Vector3 direction) const;

    const std::vector<RoomPieces::Triangle>& pieces;
    RayTree tree;
    std::vector<Vector3> normals;  // of the pieces
    std::vector<Vector3> spread;   // directions around "up", denser in the middle
    Vector3 above, side, below, sun, toSun;
};

}
