/*
 * Adds a maker for "room:" to the template sources; it copies the authored template, or answers
 * null without one.
 */
#include "engine/scene/Cloner.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

std::unique_ptr<SceneObject> MakeRoomTemplate(std::string_view path) {
    SceneObject* authored = Resources::LoadTemplate(path);
    return authored ? Cloner().Copy(*authored, true) : nullptr;
}

[[maybe_unused]] const bool isKnown = Resources::AddTemplateSource("room:", &MakeRoomTemplate);

}

}
