#pragma once

#include <vector>

#include "engine/render/bake/RoomPieces.h"

namespace Engine {

// A room as the sun sees it: how far up its rays get to, in cells of a few centimetres. Answers much quicker than a ray
// whether the sun reaches a place.
class SunMap {
public:
    SunMap(const std::vector<RoomPieces::Triangle>& pieces, Vector3 toSun);

    // A place on a surface that looks there. What lies a few centimetres behind another surface counts as reached.
    bool IsReached(Vector3 point, Vector3 normal) const;

private:
    struct Place {
        float x, y;    // in cells
        float height;  // towards the sun
    };
    Place PlaceOf(Vector3 point) const;
    void Draw(const RoomPieces::Triangle& piece);

    Vector3 toSun, right, up;
    Vector2 corner;
    int width = 0, height = 0;
    std::vector<float> highest;
};

}
