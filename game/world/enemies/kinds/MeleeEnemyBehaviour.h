/*
 * Declares an attack whose damage waits for the animation's callback.
 */
#pragma once

#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// The boars with their bats.
class MeleeEnemyBehaviour : public BaseEnemyBehavior {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;

private:
    void Strike();

    // Checked when the blow lands, apart from the attack range that lets him begin.
    float hitRadius = 2.1f;
    Ref<SceneObject> hitParticlePosition;
    BOOST_DESCRIBE_CLASS(MeleeEnemyBehaviour, (BaseEnemyBehavior), (), (), (hitRadius, hitParticlePosition))
};

}
