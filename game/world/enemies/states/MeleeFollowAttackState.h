#pragma once

#include "game/world/enemies/states/FollowingState.h"

namespace Tolvane {

// Runs after the hero and strikes whenever he is in reach.
class MeleeFollowAttackState : public FollowingState {
public:
    explicit MeleeFollowAttackState(BaseEnemyBehavior& enemy) : FollowingState(enemy, 0.1f) {}
    void OnUpdate() override;
};

}
