/*
 * Builds a level grid once, when the object is created, and hands it to a MeshRenderer added to
 * the same object. The plate keeps ownership of the mesh; the renderer is given a plain pointer to
 * it.
 */
#include "engine/render/GroundPlate.h"

#include <cmath>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"

namespace Engine {

ENGINE_COMPONENT(GroundPlate)

void GroundPlate::OnCreated() {
    // Haze and light are reckoned at the corners, so a large plate has many.
    constexpr float patch = 4;
    // Rounded up, so no patch is longer than 4: a plate of 10 by 2 gets 3 columns and 1 row, with
    // 8 corners.
    int columns = static_cast<int>(std::ceil(size.x / patch)), rows = static_cast<int>(std::ceil(size.y / patch));
    std::vector<Vector3> corners;
    std::vector<std::uint32_t> triangles;
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column)
            corners.push_back({size.x * (static_cast<float>(column) / static_cast<float>(columns) - 0.5f), 0,
                               size.y * (static_cast<float>(row) / static_cast<float>(rows) - 0.5f)});
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // Each row has one corner more than columns. With 3 columns, the patch at row 0,
            // column 1 has near 1 and far 5, giving the triangles 1, 5, 6 and 1, 6, 2.
            auto near = static_cast<std::uint32_t>(row * (columns + 1) + column),
                 far = near + static_cast<std::uint32_t>(columns) + 1;
            triangles.insert(triangles.end(), {near, far, far + 1, near, far + 1, near + 1});
        }
    mesh = std::make_unique<Mesh>();
    // Must come before the corners are moved away, as it needs their number.
    mesh->SetColors(std::vector<Color>(corners.size(), color));
    mesh->SetVertices(std::move(corners));
    mesh->SetTriangles(std::move(triangles));
    auto& renderer = Object().AddComponent<MeshRenderer>();
    renderer.SetMesh(mesh.get());
    renderer.SetMaterials({Resources::Load<Material>("Scenery")});
}

}
