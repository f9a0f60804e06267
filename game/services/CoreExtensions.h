#pragma once

#include <string>

#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// Small conveniences for objects, places and lists.
class CoreExtensions {
public:
    // One of a list by chance; an empty value when there is nothing to choose from.
    template <class List>
    static auto GetRandomItem(const List& list) {
        using Item = std::remove_cvref_t<decltype(*std::begin(list))>;
        int count = static_cast<int>(std::size(list));
        return count > 0 ? Item(*std::next(std::begin(list), Random::Range(0, count))) : Item();
    }

    // Somewhere in the ball around a point, or between two of them.
    static Vector3 GetRandomPositionAroundObject(Vector3 center, float radius) {
        return center + Random::InsideUnitSphere() * radius;
    }
    static Vector3 GetRandomPositionAroundObject(Vector3 center, float minRadius, float maxRadius) {
        return GetRandomPositionAroundObject(center, Random::Range(minRadius, maxRadius));
    }

    // Back to where its parent is, or to the middle of the world; in its true size.
    static void ResetLocal(SceneObject& object);
    static void ResetGlobal(SceneObject& object);

    // "Player/Body/Hand", for logs: from the root, or from below an ancestor.
    static std::string GetHierarchyPath(const SceneObject* object, const SceneObject* stopAt = nullptr,
                                        char separator = '/');
    // "Game/Player/Body/Hand". What survives scene loads belongs to none.
    static std::string GetHierarchyPathWithScene(const SceneObject* object, char separator = '/');
    // Whether bullets and eyes take it for an enemy.
    static bool IsEnemy(const SceneObject& object);
};

}
