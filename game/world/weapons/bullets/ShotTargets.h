#pragma once

#include <cstdint>

#include "engine/physics/Collider.h"

namespace Tolvane {

class BaseEnemyBehavior;

// What the hero's shots can meet: enemies and solid cover.
class ShotTargets {
public:
    static std::uint32_t Layers();
    static bool IsEnemy(const Engine::SceneObject& object);
    // Empty for cover, and for enemies who are beaten already.
    static BaseEnemyBehavior* LivingEnemy(const Engine::Collider& collider);
};

}
