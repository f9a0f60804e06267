#pragma once

#include "game/world/weapons/guns/ShootingGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// Lobs hot drops that burst where the target stands.
class LavaGunBehavior : public ShootingGunBehavior {
protected:
    SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const override;
    void Fire(const Aim& aim, int count) override;

private:
    float explosionRadius = 1.6f;
    DuoFloat bulletHeight{0.6f, 2.2f};  // of the arc, near and at the edge of the range
    BOOST_DESCRIBE_CLASS(LavaGunBehavior, (ShootingGunBehavior), (), (), (explosionRadius, bulletHeight))
};

}
