#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavigationMesh.h"

namespace Engine {

const NavigationMesh* Navigation::Mesh() { return surface && surface->IsActiveAndEnabled() ? surface->mesh.get() : nullptr; }

std::optional<Vector3> Navigation::NearestPoint(Vector3 point, float maxDistance) {
    return Mesh() ? Mesh()->NearestPoint(point, maxDistance) : std::nullopt;
}

}
