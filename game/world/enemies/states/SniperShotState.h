#pragma once

#include "game/world/enemies/kinds/SniperEnemyBehavior.h"
#include "game/world/enemies/states/AttackingState.h"

namespace Tolvane {

// Until the bullet leaves, the line of light shows its way and he doesn't turn any more.
class SniperShotState : public AttackingState {
public:
    explicit SniperShotState(SniperEnemyBehavior& sniper) : AttackingState(sniper), sniper(&sniper) {}
    void OnStart() override;
    void OnUpdate() override;
    void OnEnd() override { sniper->DisableLaser(); }

private:
    Ref<SniperEnemyBehavior> sniper;
};

}
