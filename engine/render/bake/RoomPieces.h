#pragma once

#include <array>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// What a room is made of, as plain triangles in the space of its root.
class RoomPieces {
public:
    struct Corner {
        Vector3 position, normal;
        Vector3 color;  // linear
    };
    enum class Kind { Standing, Tile, Ground };
    struct Triangle {
        std::array<Corner, 3> corners;
        bool isGlowing;
        Kind kind;
        int piece;  // triangles of one piece have the same number and follow each other

        Vector3 Normal() const;  // of its flat side, whatever its corners say
    };

    // Everything below the root that never moves.
    static std::vector<Triangle> Of(const SceneObject& root);

    // Whether the object is there to be looked at and bumped into and for nothing else.
    static bool IsStill(const SceneObject& object);
};

}
