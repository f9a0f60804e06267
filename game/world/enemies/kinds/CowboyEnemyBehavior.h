#pragma once

#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

using namespace Engine;

// The bulls with a pistol in each hand: one shot from the left, one from the right.
class CowboyEnemyBehavior : public ShootingEnemy {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

private:
    void Fire(const SceneObject& muzzle);

    Ref<SceneObject> leftShootPoint, rightShootPoint;
    BOOST_DESCRIBE_CLASS(CowboyEnemyBehavior, (ShootingEnemy), (), (), (leftShootPoint, rightShootPoint))
};

}
