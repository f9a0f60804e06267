#pragma once

#include <memory>

#include "engine/navigation/NavigationMesh.h"

namespace Engine {

class SceneObject;

class NavigationBaker {
public:
    // Empty when there is nothing to walk on.
    static std::unique_ptr<NavigationMesh> Bake(const SceneObject& level);
};

}
