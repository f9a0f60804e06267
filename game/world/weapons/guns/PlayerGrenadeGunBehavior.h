#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

class PlayerGrenadeProjectileBehavior;

// Throws grenades, by hand or from a launcher, while its owner stands still. Throws are aimed so that a grenade rolls
// on to where its target will be.
class PlayerGrenadeGunBehavior : public ShootingGunBehavior {
public:
    void Init(CharacterBehaviour* character, WeaponData* newWeapon) override;
    void GunUpdate() override;
    void Reload() override;
    void OnGunUnloaded() override;
    bool CanHit(const BaseEnemyBehavior&) const override { return true; }  // over everything
    bool FiresInMotion() const override { return false; }

    // One throw on request, for a button of its own. Without an enemy it may go straight ahead.
    bool TryThrowAtCurrentTarget(bool ignoreCooldown = false, bool allowForwardFallback = false);
    bool CanThrowAtCurrentTarget(Vector3& targetPosition, bool allowForwardFallback = false) const;

    void OnAfterFrame() override;

protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    bool IsRaised() const override;
    bool IsReadyToShoot() override;
    bool IsHeldBack() const override;
    bool HasLineOfFire(const Aim&) const override { return true; }
    int DrawBulletCount() const override { return 1; }
    void Fire(const Aim& aim, int count) override;

private:
    void ThrowGrenade(Vector3 targetPosition);
    Routine ReleaseLater(float delay);
    void ReleasePendingGrenade();
    void ShowGrenade(bool isShown);
    Vector3 GetCompensatedTargetPosition(Vector3 start, Vector3 target,
                                         const PlayerGrenadeProjectileBehavior* grenade) const;
    float GetEnemyApproachOffset(Vector3 toEnemy) const;

    Ref<SceneObject> grenadeVisualObject;                       // gone from the hand for a moment; launchers have none
    float throwTransitionDuration = 0.25f;                      // time to aim
    float releaseDelay = 0.1f, releaseInputThrowDelay = 0.05f;  // the second when he fires as the thumb lets go
    float landingBackOffset = 1.5f;                             // the correction grows over this way,
    float minimumThrowDistance = 0.5f;                          // from here on
    float movingExtraBackOffset = 0.9f;
    float enemyApproachCompensation = 0.7f, estimatedFlightTime = 0.6f;

    bool isAiming = false;
    float aimStartTime = 0;
    bool grenadeThrowPending = false;
    float throwAnimationEndTime = 0;
    Vector3 pendingThrowTargetPosition;
    RoutineHandle release;
    BOOST_DESCRIBE_CLASS(PlayerGrenadeGunBehavior, (ShootingGunBehavior), (), (),
                         (grenadeVisualObject, throwTransitionDuration, releaseDelay, releaseInputThrowDelay,
                          landingBackOffset, minimumThrowDistance, movingExtraBackOffset, enemyApproachCompensation,
                          estimatedFlightTime))
};

}
