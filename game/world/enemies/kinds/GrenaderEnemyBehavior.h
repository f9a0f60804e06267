/*
 * Declares an attack that an animation drives: Attack starts it, and the callback times the throw.
 */
#pragma once

#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// The moles: they lob grenades, over walls too.
class GrenaderEnemyBehavior : public BaseEnemyBehavior {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;

private:
    void Throw();

    // One of these is thrown, by tier; the one in the hand is only shown or hidden.
    Ref<SceneObject> grenadeTemplate, eliteGrenadeTemplate;
    Ref<SceneObject> grenadeObject;  // in his hand
    BOOST_DESCRIBE_CLASS(GrenaderEnemyBehavior, (BaseEnemyBehavior), (), (),
                         (grenadeTemplate, eliteGrenadeTemplate, grenadeObject))
};

}
