#include "game/world/weapons/bullets/ShotTargets.h"

#include "engine/scene/Layers.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

std::uint32_t ShotTargets::Layers() {
    static const std::uint32_t layers = Engine::Layers::Mask({"Enemy", "Obstacle"});
    return layers;
}

bool ShotTargets::IsEnemy(const SceneObject& object) {
    static const int enemyLayer = Engine::Layers::Number("Enemy");
    return object.Layer() == enemyLayer || object.Tag() == "Enemy";
}

BaseEnemyBehavior* ShotTargets::LivingEnemy(const Collider& collider) {
    if (!IsEnemy(collider.Object())) return nullptr;
    auto* enemy = collider.GetComponentInParents<BaseEnemyBehavior>(Include::Inactive);
    return enemy && !enemy->IsDead() ? enemy : nullptr;
}

}
