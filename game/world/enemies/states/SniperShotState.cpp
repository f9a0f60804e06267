/*
 * Holds him and his line still until the shot, then lets him turn slowly to the hero.
 */
#include "game/world/enemies/states/SniperShotState.h"

namespace Tolvane {

void SniperShotState::OnStart() {
    AttackingState::OnStart();
    sniper->AimLaser(0);
}

void SniperShotState::OnUpdate() {
    constexpr float TurnsPerSecond = 10;
    if (sniper->IsLaserShown()) sniper->AimLaser(0);
    else sniper->TurnSlowlyToTarget(TurnsPerSecond);
}

}
