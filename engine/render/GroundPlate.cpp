#include "engine/render/GroundPlate.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"

namespace Engine {

ENGINE_COMPONENT(GroundPlate)

void GroundPlate::OnCreated() {
    mesh = std::make_unique<Mesh>();
    Vector2 half = size / 2;
    mesh->SetVertices({{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}});
    mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    mesh->SetColors(std::vector<Color>(4, color));
    auto& renderer = Object().AddComponent<MeshRenderer>();
    renderer.SetMesh(mesh.get());
    renderer.SetMaterials({Resources::Load<Material>("Scenery")});
}

}
