#pragma once

#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// The toads with a bomb on their heads. They light it when they notice the hero, run to him, and go up with it. That
// hurts everybody near them, their own friends too.
class DemoEnemyBehavior : public BaseEnemyBehavior {
public:
    void LightUpFuse();
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;
    void OnDeath() override;

private:
    void Explode();

    float explosionRadius = 2.4f;
    Ref<SceneObject> fuseObj;
    BOOST_DESCRIBE_CLASS(DemoEnemyBehavior, (BaseEnemyBehavior), (), (), (explosionRadius, fuseObj))
};

}
