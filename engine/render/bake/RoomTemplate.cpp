#include "engine/render/bake/RoomTemplate.h"

#include <set>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/GroundPlate.h"
#include "engine/render/Rendering.h"
#include "engine/render/StillRoom.h"
#include "engine/render/bake/BackgroundBaker.h"
#include "engine/render/bake/RoomPieces.h"
#include "engine/scene/Cloner.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

namespace {

constexpr std::string_view Mark = "room:";

// They stay as long as the templates that show them: until the program ends.
std::vector<std::unique_ptr<RoomMesh>>& Meshes() {
    static std::vector<std::unique_ptr<RoomMesh>> meshes;
    return meshes;
}

// Rooms that need no more preparation, since their template is kept.
std::set<std::string, std::less<>>& Merged() {
    static std::set<std::string, std::less<>> names;
    static int edition = 0;
    if (std::exchange(edition, Resources::Edition()) != Resources::Edition()) names.clear();
    return names;
}

// Takes away what the merged mesh shows, and objects that nothing is left of.
void RemoveMerged(SceneObject& object) {
    if (!object.IsActiveSelf() || !RoomPieces::IsStill(object)) return;
    for (SceneObject* child : object.Children()) RemoveMerged(*child);
    if (auto* renderer = object.GetComponent<MeshRenderer>()) TemplateBuilder::Remove(*renderer);
    if (auto* plate = object.GetComponent<GroundPlate>()) TemplateBuilder::Remove(*plate);
    if (object.Parent() && object.ChildCount() == 0 && object.Components().empty()) TemplateBuilder::Remove(object);
}

std::unique_ptr<SceneObject> MakeRoomTemplate(std::string_view path) {
    SceneObject* authored = Resources::LoadTemplate(path);
    Merged().insert(std::string(Mark) + std::string(path));
    return authored ? RoomTemplate::Merge(*authored, path) : nullptr;
}

[[maybe_unused]] const bool isKnown = Resources::AddTemplateSource(std::string(Mark), &MakeRoomTemplate);

}

std::unique_ptr<SceneObject> RoomTemplate::Merge(const SceneObject& authored, std::string_view name) {
    std::unique_ptr<SceneObject> room = Cloner().Copy(authored, true);
    auto* still = room->GetComponent<StillRoom>();
    if (!still) {
        Log::Error("[Content] the room \"{}\" has no StillRoom at its root", name);
        return room;
    }
    const WorldLight* own = still->Light();
    Meshes().push_back(BackgroundBaker::Finish(authored, own ? *own : Rendering::Light()));
    still->SetMesh(Meshes().back().get());
    RemoveMerged(*room);
    return room;
}

void RoomTemplate::Prepare(std::string_view templateName) {
    if (!templateName.starts_with(Mark) || Merged().contains(templateName)) return;
    const SceneObject* authored = Resources::LoadTemplate(templateName.substr(Mark.size()));
    const auto* still = authored ? authored->GetComponent<StillRoom>() : nullptr;
    if (still && still->Light()) BackgroundBaker::Begin(*authored, *still->Light());
}

}
