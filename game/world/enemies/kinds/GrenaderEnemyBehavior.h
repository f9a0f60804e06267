#pragma once

#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

// The moles: they lob grenades, over walls too.
class GrenaderEnemyBehavior : public BaseEnemyBehavior {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;

private:
    void Throw();

    Engine::Ref<Engine::SceneObject> grenadeTemplate, eliteGrenadeTemplate;
    Engine::Ref<Engine::SceneObject> grenadeObject;  // in his hand
    BOOST_DESCRIBE_CLASS(GrenaderEnemyBehavior, (BaseEnemyBehavior), (), (),
                         (grenadeTemplate, eliteGrenadeTemplate, grenadeObject))
};

}
