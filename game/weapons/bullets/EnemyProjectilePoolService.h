#pragma once

#include "game/framework/Pool.h"

namespace Tolvane {

// Gives enemies their shots, grenades and bombs: used ones where there are any.
//
//     if (auto* bullet = EnemyProjectilePoolService::Spawn<EnemyBulletBehavior>(bulletTemplate, muzzle, rotation))
//         bullet->Init(GetCurrentDamage(), 8, 30);
class EnemyProjectilePoolService {
public:
    // Empty without a template, or when it has no such component.
    template <class T>
    static T* Spawn(const Engine::SceneObject* projectileTemplate, Engine::Vector3 position,
                    Engine::Quaternion rotation) {
        Engine::SceneObject* projectile =
            projectileTemplate ? PoolManager::PoolOf(*projectileTemplate).GetPooledObject() : nullptr;
        if (!projectile) return nullptr;
        projectile->SetPositionAndRotation(position, rotation);
        return projectile->GetComponent<T>();
    }
};

}
