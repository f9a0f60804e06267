/*
 * Shows its own effects for enemy and wall hits, and leaves flight, damage and switching off to
 * the base class.
 */
#pragma once

#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

namespace Tolvane {

// One pellet of a shotgun.
class ShotgunBulletBehavior : public PlayerBulletBehavior {
protected:
    void OnEnemyHitted(BaseEnemyBehavior*) override { PlayEffect("Shotgun Hit"); }
    void OnObstacleHitted() override;
    BOOST_DESCRIBE_CLASS(ShotgunBulletBehavior, (PlayerBulletBehavior), (), (), ())
};

}
