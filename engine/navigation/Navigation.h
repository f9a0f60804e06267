#pragma once

#include <optional>
#include <vector>

#include "engine/core/Vector.h"

namespace Engine {

class SceneObject;

// The surface that agents walk on, and ways over it. There is one at a time.
class Navigation {
public:
    // Made from the solid colliders at and below an object: "Ground" gives the surface, "Obstacle" cuts holes into it.
    // Everything else is overlooked. The surface is ready when the call returns.
    static void Bake(const SceneObject& level);
    static void Clear();

    static std::optional<Vector3> NearestPoint(Vector3 point, float maxDistance);
    // The corners of the shortest way, without its start. A goal beside the surface, or out of reach, is replaced by the
    // nearest point that can be reached. Empty when the start is not on the surface.
    static std::vector<Vector3> FindWay(Vector3 from, Vector3 to);
    // Goes from a point on the surface towards another and slides along its edges.
    static Vector3 Slide(Vector3 from, Vector3 to);

    static void MoveAgents();  // once a frame, after the frame calls
};

}
