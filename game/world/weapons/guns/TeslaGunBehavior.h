#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// Charges up as long as there is a target, and lets go of its lightning as soon as it may. The lightning jumps from
// enemy to enemy.
class TeslaGunBehavior : public ShootingGunBehavior {
public:
    void RecalculateDamage() override;
    void PushShootCooldownForRoomTransition(float seconds) override;
    void GunUpdate() override;
    void OnDisabled() override;

protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    float WidestAngle() const override { return isCharged ? 90 : 40; }  // a full charge is let go of in half a circle
    void Fire(const Aim& aim, int count) override;

private:
    void Charge();
    void CancelCharge();

    float chargeDuration = 0.9f;             // at the stage's own fire rate
    DuoInt targetsHitGoal{2, 3};             // enemies that one lightning reaches
    Ref<ParticleSystem> chargeParticle;      // just before it is full
    Ref<SceneObject> lightningLoopParticle;  // while it is

    bool isCharging = false, isCharged = false, isChargeParticleActivated = false;
    float fullChargeTime = 0;  // since the scene began
    float chargeDurationRuntime = 0;
    BOOST_DESCRIBE_CLASS(TeslaGunBehavior, (ShootingGunBehavior), (), (),
                         (chargeDuration, targetsHitGoal, chargeParticle, lightningLoopParticle))
};

}
