#pragma once

#include "game/enemies/BaseEnemyBehavior.h"
#include "game/framework/Duo.h"

namespace Tolvane {

// The boars with their bats. After a blow they need a moment before they can run again.
class MeleeEnemyBehaviour : public BaseEnemyBehavior {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

protected:
    void Attack() override;

private:
    void Strike();

    float hitRadius = 2.1f;
    DuoFloat slowDownDuration{0.8f, 1.4f};
    Engine::Ref<Engine::SceneObject> hitParticlePosition;
    BOOST_DESCRIBE_CLASS(MeleeEnemyBehaviour, (BaseEnemyBehavior), (), (),
                         (hitRadius, slowDownDuration, hitParticlePosition))
};

}
