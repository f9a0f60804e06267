/*
 * Registers the two plain bullets as components and gives each its wall effect, played after the
 * base class has switched the bullet off.
 */
#include "engine/scene/ComponentType.h"
#include "game/world/weapons/bullets/MinigunBulletBehavior.h"
#include "game/world/weapons/bullets/ShotgunBulletBehavior.h"

namespace Tolvane {

ENGINE_COMPONENT(MinigunBulletBehavior)
ENGINE_COMPONENT(ShotgunBulletBehavior)

void MinigunBulletBehavior::OnObstacleHitted() {
    PlayerBulletBehavior::OnObstacleHitted();
    PlayEffect("Minigun Wall Hit");
}

void ShotgunBulletBehavior::OnObstacleHitted() {
    PlayerBulletBehavior::OnObstacleHitted();
    PlayEffect("Shotgun Wall Hit");
}

}
