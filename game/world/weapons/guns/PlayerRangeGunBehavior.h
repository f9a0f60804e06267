#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// The plain gun, for one hand or two: pistols and submachine guns. It comes down between two slow shots.
class PlayerRangeGunBehavior : public ShootingGunBehavior {
public:
    bool UsePistolShotAndReloadAudio() const override { return true; }

protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    bool IsRaised() const override;
    float WidestAngle() const override { return 45; }
    int DrawBulletCount() const override { return std::max(ShootingGunBehavior::DrawBulletCount(), 1); }
    void Fire(const Aim& aim, int count) override;
    BOOST_DESCRIBE_CLASS(PlayerRangeGunBehavior, (ShootingGunBehavior), (), (), ())
};

}
