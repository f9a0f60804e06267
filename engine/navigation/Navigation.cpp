/*
 * Passes questions about walking on to the mesh of the current surface, and answers with nothing
 * while that surface is missing, switched off or without a mesh.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavigationMesh.h"

namespace Engine {

const NavigationMesh* Navigation::Mesh() {
    return surface && surface->IsActiveAndEnabled() ? surface->mesh.get() : nullptr;
}

bool Navigation::IsReachable(Vector3 from, Vector3 to) {
    constexpr float near = 0.3f;
    // A way may end short of its goal, so its last corner decides, whatever the height.
    std::vector<Vector3> way = FindWay(from, to);
    return !way.empty() && Distance(way.back().WithY(0), to.WithY(0)) < near;
}

std::vector<Vector3> Navigation::FindWay(Vector3 from, Vector3 to) {
    return Mesh() ? Mesh()->FindWay(from, to) : std::vector<Vector3>();
}

std::optional<Vector3> Navigation::NearestPoint(Vector3 point, float maxDistance) {
    return Mesh() ? Mesh()->NearestPoint(point, maxDistance) : std::nullopt;
}

}
