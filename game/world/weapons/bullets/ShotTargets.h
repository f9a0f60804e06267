#pragma once

#include <cstdint>

#include "engine/physics/Collider.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// What the hero's shots can meet: enemies and solid cover.
class ShotTargets {
public:
    static std::uint32_t Layers();
    static bool IsEnemy(const SceneObject& object);
    // Empty for cover, and for enemies who are beaten already.
    static BaseEnemyBehavior* LivingEnemy(const Collider& collider);
    // Whether a shot gets from the muzzle to that point, or to any enemy before it. Cover counts near and far; only
    // somebody who touches the muzzle is hit whatever else is there.
    static bool IsWayFree(Vector3 muzzle, Vector3 goal);
};

}
