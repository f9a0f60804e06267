#pragma once

#include <set>

#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Gives enemies their shots, grenades and bombs: used ones where there are any.
//
//     if (auto* bullet = EnemyProjectilePoolService::Spawn<EnemyBulletBehavior>(bulletTemplate, muzzle, rotation))
//         bullet->Init(GetCurrentDamage(), 8, 30);
class EnemyProjectilePoolService {
public:
    // Empty without a template, or when it has no such component.
    template <class T>
    static T* Spawn(const SceneObject* projectileTemplate, Vector3 position, Quaternion rotation) {
        if (!projectileTemplate) return nullptr;
        Pool& pool = PoolManager::PoolOf(*projectileTemplate);
        pools.insert(&pool);
        SceneObject* projectile = pool.GetPooledObject();
        projectile->SetPositionAndRotation(position, rotation);
        return projectile->GetComponent<T>();
    }
    // Nothing that was fired in one room hurts anybody in the next.
    static void ReturnEverything() {
        for (Pool* pool : pools) pool->ReturnToPoolEverything();
    }

private:
    static inline std::set<Pool*> pools;
};

}
