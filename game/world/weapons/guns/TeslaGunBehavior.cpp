/*
 * Builds up a charge while a close enemy is found and spends it on one burst of lightning.
 * GunUpdate() drives the cycle: Charge() moves the state on, and once isCharged is set, a clear
 * line of fire and enough ammo lead to Shoot() and back to CancelCharge(). Three flags hold the
 * state, and CancelCharge() resets them together with the two effects.
 */
#include "game/world/weapons/guns/TeslaGunBehavior.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/TeslaBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TeslaGunBehavior)

namespace {

constexpr float ChargeShownBefore = 0.5f;  // seconds before it is full
constexpr float BulletSpawnForwardOffset = 0.12f;
constexpr float BulletLifetime = 5;

}

SceneObject* TeslaGunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.TeslaHolderTransform();
}

void TeslaGunBehavior::RecalculateDamage() {
    ShootingGunBehavior::RecalculateDamage();
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    float own = stage ? std::max(stage->FireRate(), 0.01f) : 1;
    // With a chargeDuration of 0.9, a fire rate of 0.5 and an attackDelay of 2 this gives 0.9 *
    // 0.5 * 2 = 0.9 s. Without a stage the plain duration holds.
    chargeDurationRuntime = stage ? chargeDuration * own * attackDelay : chargeDuration;
}

void TeslaGunBehavior::PushShootCooldownForRoomTransition(float) { CancelCharge(); }

void TeslaGunBehavior::OnDisabled() { CancelCharge(); }

void TeslaGunBehavior::GunUpdate() {
    BaseGunBehavior::GunUpdate();
    if (!Hero() || !Hero()->IsCloseEnemyFound()) return CancelCharge();
    Charge();
    Aim aim = TakeAim();
    bool isInReach = !IsHeldBack() && HasLineOfFire(aim);
    if (!isCharged) return isInReach ? Hero()->SetTargetActive() : Hero()->SetTargetUnreachable();
    int count = isInReach ? DrawBulletCount() : 0;
    // A charged gun that is out of reach or short of ammo returns before CancelCharge(), so it
    // keeps its charge and tries again on the next update.
    if (count < 1 || !ConsumeAmmo(count)) return Hero()->SetTargetUnreachable();
    Shoot(aim, count);
    CancelCharge();
}

void TeslaGunBehavior::Charge() {
    float now = Time::SinceSceneLoaded();
    if (!isCharging) {
        isCharging = true;
        fullChargeTime = now + chargeDurationRuntime;
    }
    // With a charge of 0.9 s the particle starts 0.4 s in; a charge of 0.5 s or less shows it at
    // once.
    if (!isChargeParticleActivated && fullChargeTime - now <= ChargeShownBefore) {
        isChargeParticleActivated = true;
        if (chargeParticle) chargeParticle->Play();
    }
    if (isCharged || now <= fullChargeTime) return;
    isCharged = true;
    if (lightningLoopParticle) lightningLoopParticle->SetActive(true);
}

void TeslaGunBehavior::CancelCharge() {
    // Charge() sets isCharging before the other two flags, so this one test covers them, and
    // repeated calls without a target change nothing.
    if (!isCharging) return;
    isCharging = isCharged = isChargeParticleActivated = false;
    if (lightningLoopParticle) lightningLoopParticle->SetActive(false);
    if (chargeParticle) chargeParticle->StopAndClear();
}

void TeslaGunBehavior::Fire(const Aim& aim, int count) {
    Quaternion rotation = Quaternion::LookRotation(aim.way);
    Vector3 start = aim.muzzle + rotation.Forward() * BulletSpawnForwardOffset;
    for (int i = 0; i < count; ++i)
        if (auto* lightning = TakeBullet<TeslaBulletBehavior>(start, rotation)) {
            DamageSample itsDamage = SamplePlayerOutgoingDamage();
            lightning->Init(itsDamage, bulletSpeed.Random(), &aim.target, BulletLifetime, false);
            lightning->SetTargetsHitGoal(targetsHitGoal.Random());
        }
    ShakeCamera();
    AudioController::PlaySound(AudioController::AudioClips().shotTesla, 0.8f);
}

}
