#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// Everything that exists. Only the scene folder's own files use it; others search through Scenes.
struct World {
    std::vector<std::unique_ptr<SceneObject>> roots;
    std::vector<std::unique_ptr<SceneObject>> deadObjects;
    std::vector<std::unique_ptr<Component>> deadComponents;
    bool isMakingScene = false;

    static World& Get();
};

}
