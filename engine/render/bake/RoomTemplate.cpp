#include "engine/render/bake/RoomTemplate.h"

#include <map>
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

// What the rooms show, by the names of their templates. They need no more preparation as long as those are kept.
using MeshesByRoom = std::multimap<std::string, std::unique_ptr<RoomMesh>, std::less<>>;
MeshesByRoom& Meshes() {
    static MeshesByRoom meshes;
    static int edition = 0;
    if (std::exchange(edition, Resources::Edition()) != Resources::Edition()) meshes.clear();
    return meshes;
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
    std::unique_ptr<RoomMesh> mesh = BackgroundBaker::Finish(authored, own ? *own : Rendering::Light());
    still->SetMesh(mesh.get());
    Meshes().emplace(std::string(Mark) + std::string(name), std::move(mesh));
    RemoveMerged(*room);
    return room;
}

void RoomTemplate::Prepare(std::string_view templateName) {
    if (!templateName.starts_with(Mark) || Meshes().contains(templateName)) return;
    const SceneObject* authored = Resources::LoadTemplate(templateName.substr(Mark.size()));
    const auto* still = authored ? authored->GetComponent<StillRoom>() : nullptr;
    if (still && still->Light()) BackgroundBaker::Begin(*authored, *still->Light());
}

void RoomTemplate::KeepOnly(const std::set<std::string>& templateNames) {
    std::erase_if(Meshes(), [&](const auto& entry) {
        const std::string& name = entry.first;
        if (templateNames.contains(name)) return false;
        TemplateBuilder::Forget(name);
        TemplateBuilder::Forget(name.substr(Mark.size()));
        return true;
    });
}

}
