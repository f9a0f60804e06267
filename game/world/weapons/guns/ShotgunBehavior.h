#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// A fan of pellets. The first always flies straight.
class ShotgunBehavior : public ShootingGunBehavior {
protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    void Fire(const Aim& aim, int count) override;
    BOOST_DESCRIBE_CLASS(ShotgunBehavior, (ShootingGunBehavior), (), (), ())
};

}
