#pragma once

#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

namespace Tolvane {

// The plain shot, of pistols, miniguns and rifles.
class MinigunBulletBehavior : public PlayerBulletBehavior {
protected:
    void OnEnemyHitted(BaseEnemyBehavior*) override { PlayEffect("Minigun Hit"); }
    void OnObstacleHitted() override;
    BOOST_DESCRIBE_CLASS(MinigunBulletBehavior, (PlayerBulletBehavior), (), (), ())
};

}
