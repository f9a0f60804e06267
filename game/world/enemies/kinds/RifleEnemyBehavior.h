#pragma once

#include "game/services/Duo.h"
#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

// The crocodiles with their rifles: short bursts.
class RifleEnemyBehavior : public ShootingEnemy {
protected:
    void Attack() override;

private:
    Engine::Routine Burst();

    Engine::Ref<Engine::SceneObject> shootPoint;
    int bulletsCount = 3;
    float interval = 0.16f;
    BOOST_DESCRIBE_CLASS(RifleEnemyBehavior, (ShootingEnemy), (), (), (shootPoint, bulletsCount, interval))
};

}
