/*
 * Fires pooled bullets flat along the floor for the enemies with guns. Shoot only sends the
 * bullet; ShowShot adds flash and sound, so a volley can call it once.
 */
#include "game/world/enemies/kinds/ShootingEnemy.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"

namespace Tolvane {

using namespace Engine;

void ShootingEnemy::Attack() { animator->SetTrigger("Shoot"); }

void ShootingEnemy::Shoot(const SceneObject& muzzle, Vector3 direction, float range) {
    auto* bullet = EnemyProjectilePoolService::Spawn<EnemyBulletBehavior>(bulletTemplate.Get(), StartOfShot(muzzle),
                                                                          Quaternion::LookRotation(direction.WithY(0)));
    // When the pool gives no bullet, the shot is dropped.
    if (bullet) bullet->Init(static_cast<float>(GetCurrentDamage()), bulletSpeed, range);
}

Vector3 ShootingEnemy::StartOfShot(const SceneObject& muzzle) const {
    Vector3 body = Position().WithY(HeightOfFire), gun = muzzle.Position().WithY(HeightOfFire) - body;
    // The ray runs from his body to the gun. With the gun 1.5 ahead and a wall at 1, the bullet
    // starts at the body and meets the wall instead of starting behind it.
    return Physics::Raycast(body, gun, gun.Length(), Layers::Mask({"Player", "Obstacle"})) ? body : body + gun;
}

void ShootingEnemy::ShootAtHero(const SceneObject& muzzle) { Shoot(muzzle, TargetPosition() - StartOfShot(muzzle)); }

void ShootingEnemy::ShowShot(const SceneObject& muzzle, const MD_AudioClips::Clip& sound) {
    if (auto* flash = muzzle.GetComponentInChildren<ParticleSystem>()) flash->Play();
    AudioController::PlaySound(sound);
}

}
