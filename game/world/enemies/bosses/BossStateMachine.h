#pragma once

#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/bosses/BossBomberBehaviour.h"

namespace Tolvane {

using namespace Engine;

enum class BossState { Hidden, Entering, Idle, Chasing, Shooting, Hitting };

// Decides by how far the hero is away: kick, bombs, run after him, or wait.
class BossStateMachine : public AbstractStateMachine<BossState> {
public:
    void OnCreated() override;
    BOOST_DESCRIBE_CLASS(BossStateMachine, (AbstractStateMachine<BossState>), (), (), ())

private:
    bool NoticeHero(BossState& next) const;
    bool Decide(BossState& next) const;

    Ref<BossBomberBehaviour> enemy;
};

}
