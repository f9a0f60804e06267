#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// A stream of bullets from a turning barrel. It looks for a new target by itself and never shoots at walls.
class MiniGunBehavior : public ShootingGunBehavior {
protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    bool IsReadyToShoot() override;
    void Fire(const Aim& aim, int count) override;

private:
    bool TryEnsureTarget();

    Ref<SceneObject> barrelTransform;
    float fireRotationSpeed = 16;              // degrees in a physics step
    std::vector<float> bulletStreamAngles{0};  // one bullet for each, in every volley
    float nextTargetRescanTime = 0;
    BOOST_DESCRIBE_CLASS(MiniGunBehavior, (ShootingGunBehavior), (), (),
                         (barrelTransform, fireRotationSpeed, bulletStreamAngles))
};

}
