#pragma once

#include <memory>
#include <unordered_set>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// Everything that exists. Only the scene folder's own files use it; others search through Scenes.
struct World {
    std::vector<std::unique_ptr<SceneObject>> roots;
    std::vector<std::unique_ptr<SceneObject>> deadObjects;
    std::vector<std::unique_ptr<Component>> deadComponents;
    // Being destroyed, or saying goodbye: whatever their reactions ask for, they neither live nor die once more.
    std::unordered_set<const Referable*> leaving;
    bool isMakingScene = false;

    static World& Get();
};

}
