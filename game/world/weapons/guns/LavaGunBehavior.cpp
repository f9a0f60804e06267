/*
 * Turns one shot of the gun into several lobbed drops at the same target. Each is taken from the
 * muzzle and gets the hero, weapon, range and arc heights through Lob, as the drop works out its
 * damage only when it bursts.
 */
#include "game/world/weapons/guns/LavaGunBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/LavaBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LavaGunBehavior)

SceneObject* LavaGunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.RocketHolderTransform();
}

void LavaGunBehavior::Fire(const Aim& aim, int count) {
    // Checked before each drop, since an earlier one can burst inside Lob and the target may be
    // gone after it.
    Ref<BaseEnemyBehavior> target = &aim.target;
    for (int i = 0; i < count && target; ++i)
        if (auto* drop = TakeBullet<LavaBulletBehavior>(aim.muzzle, Quaternion::LookRotation(aim.way)))
            drop->Lob({.target = target.Get(),
                       .shooter = Hero(),
                       .weapon = WeaponDataRef(),
                       .flightsPerSecond = bulletSpeed.Random(),
                       .range = RangeRadius(),
                       .height = bulletHeight,
                       .explosionRadius = explosionRadius});
    // Once for the whole salvo, however many drops were taken.
    ShakeCamera();
    AudioController::PlaySound(AudioController::AudioClips().shotLavagun, 0.8f);
}

}
