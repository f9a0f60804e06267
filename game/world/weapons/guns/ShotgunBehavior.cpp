/*
 * Sends a shot's pellets from one muzzle point, then shakes the camera and plays one sound.
 */
#include "game/world/weapons/guns/ShotgunBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ShotgunBehavior)

SceneObject* ShotgunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.ShootGunHolderTransform();
}

void ShotgunBehavior::Fire(const Aim& aim, int count) {
    Quaternion straight = Quaternion::LookRotation(aim.way);
    for (int pellet = 0; pellet < count; ++pellet) {
        // The spread is the width of the whole fan: 10 degrees turn a pellet by up to 5 to either
        // side. Each has its own speed too.
        float yaw = pellet == 0 ? 0 : Random::Range(-bulletSpreadAngle / 2, bulletSpreadAngle / 2);
        SendBullet(aim, aim.muzzle, Turned(straight, yaw));
    }
    ShakeCamera();
    AudioController::PlaySound(AudioController::AudioClips().shotShotgun);
}

}
