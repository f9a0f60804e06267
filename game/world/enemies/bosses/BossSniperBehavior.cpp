/*
 * Replaces the shot of the common sniper with a pooled bullet that is handed laserPath. It leaves
 * from weaponExit but faces where the boss herself faces. When the pool gives none, the shot is
 * dropped.
 */
#include "game/world/enemies/bosses/BossSniperBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/world/weapons/bullets/BossSniperBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossSniperBehavior)

void BossSniperBehavior::Fire() {
    constexpr float Farthest = 1000;
    auto* bullet = EnemyProjectilePoolService::Spawn<BossSniperBulletBehavior>(
        bulletTemplate.Get(), weaponExit->Position(), Quaternion::LookRotation(Object().Forward()));
    if (bullet) bullet->InitBullet(static_cast<float>(GetCurrentDamage()), bulletSpeed, Farthest, laserPath);
}

}
