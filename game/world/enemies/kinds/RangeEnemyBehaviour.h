#pragma once

#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

using namespace Engine;

// The rabbits with their pistols: one shot, then they reload.
class RangeEnemyBehaviour : public ShootingEnemy {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

private:
    Ref<SceneObject> shootPointTransform;
    bool canReload = true;  // and can't do anything else meanwhile
    BOOST_DESCRIBE_CLASS(RangeEnemyBehaviour, (ShootingEnemy), (), (), (shootPointTransform, canReload))
};

}
