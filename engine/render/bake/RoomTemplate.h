#pragma once

#include <memory>
#include <set>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Engine {

// Turns the template of a room, as it was authored from pieces, into one whose still pieces are a single mesh.
class RoomTemplate {
public:
    static std::unique_ptr<SceneObject> Merge(const SceneObject& authored, std::string_view name);
    // A room will be needed soon: "room:Rooms/Hay Ring" then loads without a pause. Other names do nothing.
    static void Prepare(std::string_view templateName);
    // Another level begins: all rooms but these give back their memory. None of them may be shown any more.
    static void KeepOnly(const std::set<std::string>& templateNames);
};

}
