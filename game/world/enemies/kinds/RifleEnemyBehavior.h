/*
 * Declares an attack that runs as a timed routine rather than on animation callbacks.
 */
#pragma once

#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

using namespace Engine;

// The crocodiles with their rifles: short bursts.
class RifleEnemyBehavior : public ShootingEnemy {
protected:
    void Attack() override;

private:
    Routine Burst();

    Ref<SceneObject> shootPoint;
    int bulletsCount = 3;
    // Seconds after each bullet, the last included, before the burst goes on or ends.
    float interval = 0.16f;
    BOOST_DESCRIBE_CLASS(RifleEnemyBehavior, (ShootingEnemy), (), (), (shootPoint, bulletsCount, interval))
};

}
