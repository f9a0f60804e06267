#include "game/world/enemies/bosses/BossSniperBehavior.h"

#include <cmath>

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

// The picture moves with the hero and leans towards her.
bool BossSniperBehavior::IsSeenAt(Vector3 place, float margin) const {
    constexpr float Aside = 4.8f, Ahead = 6.6f, Behind = 5;
    Vector3 way = place - TargetPosition();
    return std::abs(way.x) <= Aside - margin && way.z <= Ahead - margin && way.z >= margin - Behind;
}

bool BossSniperBehavior::IsGoodPlace(Vector3 place) const {
    constexpr float Nearest = 5, Margin = 0.3f;  // or the hero's next step would send her away
    return IsSeenAt(place, Margin) && Distance(place, TargetPosition()) >= Nearest;
}

bool BossSniperBehavior::IsCrowded() const {
    constexpr float Near = 3.5f;
    return IsTargetWithin(Near);
}

}
