#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// A rifle that needs a still hand. It is raised, held on the target for a moment, and only then fires; it comes down
// as soon as the player touches the stick or runs by keys.
class SniperRifleBehavior : public ShootingGunBehavior {
public:
    void Init(CharacterBehaviour* character, WeaponData* newWeapon) override;
    void RecalculateDamage() override;
    void PushShootCooldownForRoomTransition(float seconds) override;
    bool FiresInMotion() const override { return false; }

protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    bool IsRaised() const override;
    void UpdateAimBlend(bool isRaised) override;
    bool IsReadyToShoot() override;
    bool IsHeldBack() const override;
    float AimHeight() const override { return 1; }
    bool IsTurnedTo(const Aim& aim) const override;
    void Fire(const Aim& aim, int count) override;

private:
    void Lower();

    float aimRaiseDuration = 0.2f, aimFireDelay = 0.1f, aimLowerDuration = 0.15f;

    float aimRaiseT = 0;
    bool aimReady = false, aimFullyRaised = false;
    float holdStartTime = 0;  // since when it is up and on this target
    Ref<BaseEnemyBehavior> lastLockedEnemy;
    BOOST_DESCRIBE_CLASS(SniperRifleBehavior, (ShootingGunBehavior), (), (),
                         (aimRaiseDuration, aimFireDelay, aimLowerDuration))
};

}
