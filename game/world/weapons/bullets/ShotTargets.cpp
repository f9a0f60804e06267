/*
 * Sorts what shots run into by layer, enemy test and life, and checks beforehand whether a shot
 * would get through. Bullets and the check share one layer mask, so both look at the same
 * colliders.
 */
#include "game/world/weapons/bullets/ShotTargets.h"

#include <array>

#include "engine/physics/Physics.h"
#include "game/services/CoreExtensions.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

std::uint32_t ShotTargets::Layers() {
    static const std::uint32_t layers = Layers::Mask({"Enemy", "Obstacle"});
    return layers;
}

bool ShotTargets::IsEnemy(const SceneObject& object) { return CoreExtensions::IsEnemy(object); }

BaseEnemyBehavior* ShotTargets::LivingEnemy(const Collider& collider) {
    if (!IsEnemy(collider.Object())) return nullptr;
    // The collider may sit on a child of the object that carries the behaviour.
    auto* enemy = collider.GetComponentInParents<BaseEnemyBehavior>(Include::Inactive);
    return enemy && !enemy->IsDead() ? enemy : nullptr;
}

bool ShotTargets::IsWayFree(Vector3 muzzle, Vector3 goal) {
    constexpr float BulletRadius = 0.14f;
    static const std::uint32_t enemies = Layers::Mask({"Enemy"}), cover = Layers::Mask({"Obstacle"});
    std::array<Collider*, 1> found{};
    // Enemies must be tested before cover, or a muzzle inside a wall would block a shot at
    // somebody touching it.
    if (Physics::OverlapSphere(muzzle, BulletRadius, found, enemies) > 0) return true;
    if (Physics::OverlapSphere(muzzle, BulletRadius, found, cover) > 0) return false;
    // A bullet that only brushes a corner is lost as well.
    Vector3 way = goal - muzzle, aside = Cross(Vector3::Up, way).Normalized() * BulletRadius;
    // Three parallel rays, the outer two 0.14 m to the sides, stand for the bullet's width.
    for (Vector3 start : {muzzle, muzzle + aside, muzzle - aside}) {
        auto hit = Physics::Raycast(start, way, way.Length(), Layers());
        if (hit && !IsEnemy(hit->Object())) return false;
    }
    return true;
}

}
