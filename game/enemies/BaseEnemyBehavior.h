#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/enemies/EnemyTier.h"

namespace Tolvane {

// An enemy, as far as the hero knows him.
class BaseEnemyBehavior : public Engine::Component {
public:
    bool IsDead() const { return isDead; }
    EnemyTier Tier() const { return tier; }
    float TargetRingSize() const { return 1; }

    static inline Engine::Event<BaseEnemyBehavior*> OnDiedEvent;

protected:
    bool isDead = false;
    EnemyTier tier = EnemyTier::Regular;
    BOOST_DESCRIBE_CLASS(BaseEnemyBehavior, (Engine::Component), (), (tier), ())
};

}
