#pragma once

#include <optional>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/navigation/NavigationSurface.h"

namespace Engine {

// Questions about the surface that was baked last, and the agents on it.
class Navigation {
public:
    // The nearest point of the surface, empty when it is farther away than that.
    static std::optional<Vector3> NearestPoint(Vector3 point, float maxDistance);
    // Whether somebody who stands at one point could walk to the other.
    static bool IsReachable(Vector3 from, Vector3 to);
    // The corners of the shortest way, without its start; empty when there is none.
    static std::vector<Vector3> FindWay(Vector3 from, Vector3 to);

    static void MoveAgents();  // once a frame, after the frame calls

private:
    friend class NavigationAgent;
    friend class NavigationSurface;
    static const NavigationMesh* Mesh();  // empty when nothing is baked
    static inline Ref<NavigationSurface> surface;
};

}
