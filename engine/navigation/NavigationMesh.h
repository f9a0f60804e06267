#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Vector.h"

namespace Engine {

// Polygons that one can walk on, and the questions that agents ask about them.
class NavigationMesh {
public:
    // Takes over what Detour's builder has made. Empty when Detour refuses it.
    static std::unique_ptr<NavigationMesh> Make(unsigned char* data, int size);
    ~NavigationMesh();

    std::optional<Vector3> NearestPoint(Vector3 point, float maxDistance) const;
    // The corners of the shortest way, without its start. A goal beside the mesh, or out of reach, is replaced by the
    // nearest point that can be reached. Empty when the start is not on the mesh.
    std::vector<Vector3> FindWay(Vector3 from, Vector3 to) const;
    // Goes from a point on the mesh towards another and slides along the edges.
    Vector3 Slide(Vector3 from, Vector3 to) const;
    // Whether the straight way from a point on the mesh to another leaves it nowhere.
    bool IsFree(Vector3 from, Vector3 to) const;

private:
    struct Detour;
    explicit NavigationMesh(std::unique_ptr<Detour> detour);
    std::unique_ptr<Detour> detour;
};

}
