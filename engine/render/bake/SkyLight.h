#pragma once

#include <optional>
#include <vector>

#include "engine/render/bake/RayTree.h"
#include "engine/render/bake/RoomPieces.h"
#include "engine/render/bake/SunMap.h"

namespace Engine {

class WorldLight;

// Measures how much light of the sky and of lamps reaches a point among the pieces of a room, with what they throw back
// once.
class SkyLight {
public:
    SkyLight(const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& world);

    struct Measure {
        Vector3 light;          // linear; 1 shows a colour as it was painted
        bool isInside = false;  // the point is stuck in another piece and knows nothing
    };
    Measure At(Vector3 point, Vector3 normal) const;

    const RayTree& Tree() const { return tree; }
    const SunMap& Sun() const { return sunMap; }
    // Towards the sky without anything in the way.
    Vector3 OpenSky() const { return above * 0.667f + side * 0.333f; }

private:
    // A piece that glows, seen from afar as one point.
    struct Lamp {
        Vector3 place, light;
    };
    void FindLamps();
    Vector3 FromLamps(Vector3 point, Vector3 normal) const;
    Vector3 FromSky(Vector3 direction) const;
    std::optional<Vector3> LightFrom(Vector3 start, Vector3 direction, RayTree::Hit hit) const;

    const std::vector<RoomPieces::Triangle>& pieces;
    RayTree tree;
    std::vector<Vector3> normals;      // of the pieces
    std::vector<RayTree::Fan> spread;  // directions around "up", each for as much light as the others
    Vector3 above, side, below, sun, toSun;
    SunMap sunMap;
    float lampStrength, lampReach;
    std::vector<Lamp> lamps;
};

}
