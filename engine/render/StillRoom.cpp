#include "engine/render/StillRoom.h"

#include "engine/render/Rendering.h"
#include "engine/render/RoomMesh.h"
#include "engine/render/WorldLight.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(StillRoom)

void StillRoom::SetMesh(RoomMesh* newMesh) { mesh = newMesh; }

Bounds StillRoom::WorldBounds() const {
    const Matrix4& toWorld = Object().ToWorld();
    return mesh ? mesh->bounds.Transformed(toWorld) : Bounds{toWorld.Position(), {}};
}

Bounds StillRoom::ShadowBounds() const { return mesh->casterBounds.Transformed(Object().ToWorld()); }

void StillRoom::OnEnabled() {
    Renderer::OnEnabled();
    if (light) Rendering::SetLight(light.Get());
}

}
