#pragma once

#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

// The boars with their bats.
class MeleeEnemyBehaviour : public BaseEnemyBehavior {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;

private:
    void Strike();

    float hitRadius = 2.1f;
    Engine::Ref<Engine::SceneObject> hitParticlePosition;
    BOOST_DESCRIBE_CLASS(MeleeEnemyBehaviour, (BaseEnemyBehavior), (), (), (hitRadius, hitParticlePosition))
};

}
