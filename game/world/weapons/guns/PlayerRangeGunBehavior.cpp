/*
 * Sends all bullets of a shot from the muzzle at once, each turned by its own random yaw of up to
 * the full spread to either side, with one sound for them all.
 */
#include "game/world/weapons/guns/PlayerRangeGunBehavior.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PlayerRangeGunBehavior)

SceneObject* PlayerRangeGunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.ResolveRangeGunParentTransform(WeaponDataRef() ? WeaponDataRef()->ID() : "");
}

// Stays down through the whole cooldown, the delay before the first shot included, and may come up
// as soon as nextShootTime is reached.
bool PlayerRangeGunBehavior::IsRaised() const {
    return ShootingGunBehavior::IsRaised() && Time::SinceSceneLoaded() >= nextShootTime;
}

void PlayerRangeGunBehavior::Fire(const Aim& aim, int count) {
    Quaternion straight = Quaternion::LookRotation(aim.way);
    for (int i = 0; i < count; ++i)
        SendBullet(aim, aim.muzzle, Turned(straight, Random::Range(-bulletSpreadAngle, bulletSpreadAngle)));
    AudioController::PlaySound(AudioController::AudioClips().pistolShoot);
}

}
