#include "game/world/weapons/guns/MiniGunBehavior.h"

#include <array>

#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/ShotTargets.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MiniGunBehavior)

namespace {

constexpr float BulletSpawnForwardOffset = 0.55f;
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
    if (!detector || Time::SinceSceneLoaded() < nextTargetRescanTime) return false;
    nextTargetRescanTime = Time::SinceSceneLoaded() + TargetRescanInterval;
    detector->ForceRescan();
    Hero()->OnCloseEnemyChanged(detector->ClosestEnemy());
    return hasTarget();
}

bool MiniGunBehavior::HasLineOfFire(const Aim& aim) const {
    return (aim.floorDistance < Close || AngleTo(aim) < WidestAngle()) && HasClearBulletPathToEnemy(aim);
}

// From the muzzle to where bullets begin, and on to the enemy.
bool MiniGunBehavior::HasClearBulletPathToEnemy(const Aim& aim) const {
    static const std::uint32_t cover = Layers::Mask({"Obstacle"});
    Vector3 start = aim.muzzle + aim.direction * BulletSpawnForwardOffset;
    std::array<Collider*, 1> found{};
    if (Physics::Raycast(aim.muzzle, aim.direction, BulletSpawnForwardOffset, cover)) return false;
    if (Physics::OverlapSphere(start, 0.08f, found, cover) > 0) return false;
    Vector3 rest = aim.muzzle + aim.way - start;
    if (rest.Length() <= 0.01f) return true;
    auto hit = Physics::Raycast(start, rest.Normalized(), rest.Length() + 0.1f, ShotTargets::Layers());
    return hit && ShotTargets::IsEnemy(hit->Object());
}

void MiniGunBehavior::Fire(const Aim& aim, int count) {
    Quaternion straight = Quaternion::LookRotation(aim.way);
    for (int volley = 0; volley < count; ++volley)
        for (float angle : bulletStreamAngles) {
            Quaternion rotation = Turned(straight, angle + Random::Range(-bulletSpreadAngle, bulletSpreadAngle));
            SendBullet(aim, aim.muzzle + rotation.Forward() * BulletSpawnForwardOffset, rotation);
        }
    AudioController::PlaySound(AudioController::AudioClips().shotMinigun);
}

}
