#pragma once

#include "engine/render/ParticleSystem.h"
#include "game/services/Duo.h"
#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

using namespace Engine;

// The badgers with their shotguns: a whole fan of bullets, the first of them straight at the hero.
class ShotgunerEnemyBehavior : public ShootingEnemy {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

private:
    void FireVolley();

    Ref<SceneObject> shootPoint;
    Ref<ParticleSystem> reloadParticle;  // as he loads again
    float spreadAngle = 50;
    DuoInt bulletsCount{4, 5};
    BOOST_DESCRIBE_CLASS(ShotgunerEnemyBehavior, (ShootingEnemy), (), (),
                         (shootPoint, reloadParticle, spreadAngle, bulletsCount))
};

}
