/*
 * Puts objects back to a neutral place, names them by their ancestors for logs and tells enemies
 * by layer or tag.
 */
#include "game/services/CoreExtensions.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"

namespace Tolvane {

using namespace Engine;

void CoreExtensions::ResetLocal(SceneObject& object) {
    object.SetLocalPosition(Vector3::Zero);
    object.SetLocalRotation({});
    object.SetLocalScale(1);
}

void CoreExtensions::ResetGlobal(SceneObject& object) {
    object.SetPositionAndRotation(Vector3::Zero, {});
    // Scale is set relative to the parent, unlike place and rotation.
    object.SetLocalScale(1);
}

std::string CoreExtensions::GetHierarchyPath(const SceneObject* object, const SceneObject* stopAt, char separator) {
    // Climbs to the root or to stopAt, which is itself left out: for Player/Body/Hand with stopAt
    // at Player the result is "Body/Hand".
    if (!object || object == stopAt) return {};
    std::string above = GetHierarchyPath(object->Parent(), stopAt, separator);
    return above.empty() ? object->Name() : above + separator + object->Name();
}

std::string CoreExtensions::GetHierarchyPathWithScene(const SceneObject* object, char separator) {
    std::string path = GetHierarchyPath(object, nullptr, separator);
    return object && !object->SurvivesSceneLoads() ? Scenes::ActiveName() + separator + path : path;
}

bool CoreExtensions::IsEnemy(const SceneObject& object) {
    // Looked up once, at the first call, and kept.
    static const int enemyLayer = Layers::Number("Enemy");
    return object.Layer() == enemyLayer || object.Tag() == "Enemy";
}

}
