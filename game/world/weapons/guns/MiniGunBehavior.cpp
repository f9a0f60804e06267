/*
 * Turns the barrel, keeps a living target before the gun and sends its bullets in volleys. The
 * base class's GunUpdate asks IsReadyToShoot, which first looks for a target, then turns the
 * barrel, and only then tests the cooldown, so the barrel also turns between shots. Once aim and
 * ammo are settled, Fire sends one bullet for each stream angle in every volley.
 */
#include "game/world/weapons/guns/MiniGunBehavior.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MiniGunBehavior)

namespace {

constexpr float BulletSpawnForwardOffset = 0.55f, BeforeTheTarget = 0.3f;
constexpr float TargetRescanInterval = 0.25f;

}

SceneObject* MiniGunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.MinigunHolderTransform();
}

bool MiniGunBehavior::IsReadyToShoot() {
    if (!Hero() || !TryEnsureTarget()) return false;
    if (barrelTransform)
        barrelTransform->SetLocalRotation(barrelTransform->LocalRotation() *
                                          Quaternion::AngleAxis(fireRotationSpeed, Vector3::Forward));
    return ShootingGunBehavior::IsReadyToShoot();
}

bool MiniGunBehavior::TryEnsureTarget() {
    auto hasTarget = [hero = Hero()] { return hero->IsCloseEnemyFound() && !hero->ClosestEnemyBehaviour()->IsDead(); };
    if (hasTarget()) return true;
    EnemyDetector* detector = Hero()->Detector();
    // A quarter of a second lies between two forced scans: after one at 10.0 that finds nobody,
    // the next may come at 10.25.
    if (!detector || Time::SinceSceneLoaded() < nextTargetRescanTime) return false;
    nextTargetRescanTime = Time::SinceSceneLoaded() + TargetRescanInterval;
    detector->ForceRescan();
    // The test below reads the hero's target, not the detector's, so the find has to be handed to
    // him first.
    Hero()->OnCloseEnemyChanged(detector->ClosestEnemy());
    return hasTarget();
}

void MiniGunBehavior::Fire(const Aim& aim, int count) {
    Quaternion straight = Quaternion::LookRotation(aim.way);
    // Never behind somebody at arm's length.
    float ahead = Clamp(aim.way.Length() - BeforeTheTarget, 0, BulletSpawnForwardOffset);
    // The count drawn, and paid for in ammo, is one of volleys: 2 with three stream angles makes
    // six bullets.
    for (int volley = 0; volley < count; ++volley)
        for (float angle : bulletStreamAngles) {
            Quaternion rotation = Turned(straight, angle + Random::Range(-bulletSpreadAngle, bulletSpreadAngle));
            // At 0.2 m from the target a bullet starts in the muzzle itself, at 0.6 m it starts
            // 0.3 ahead, and from 0.85 m on the full 0.55.
            SendBullet(aim, aim.muzzle + rotation.Forward() * ahead, rotation);
        }
    AudioController::PlaySound(AudioController::AudioClips().shotMinigun);
}

}
