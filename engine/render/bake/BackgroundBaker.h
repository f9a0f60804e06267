#pragma once

#include <memory>

#include "engine/render/RoomMesh.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class WorldLight;

// Bakes the room that comes next while the player is busy with another one, or with the menu.
class BackgroundBaker {
public:
    static void Begin(const SceneObject& authored, const WorldLight& light);
    // All processors help with what is not done yet. A room that was never begun is baked now.
    static std::unique_ptr<RoomMesh> Finish(const SceneObject& authored, const WorldLight& light);
};

}
