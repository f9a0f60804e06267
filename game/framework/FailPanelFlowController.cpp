/*
 * Fills the fail panel's figures from the level state and the reward session, and claims the
 * rewards on request.
 */
#include "game/framework/FailPanelFlowController.h"

#include "game/framework/GameFlowService.h"
#include "game/framework/GameMVCContext.h"
#include "game/level/loot/LevelRewardSessionService.h"

namespace Tolvane {

FailPanelRewardState FailPanelFlowController::BuildState() const {
    FailPanelRewardState state;
    // Without a level state both numbers keep their defaults. Otherwise they are shifted to count
    // from one: level 0, room 2 becomes 1 and 3.
    if (const auto& level = GameMVCContext::LevelState) {
        state.LevelIndex = level->LevelIndex + 1;
        state.RoomIndex = level->CurrentRoomIndex + 1;
    }
    state.CollectedCoins = LevelRewardSessionService::CollectedCoins();
    state.CollectedDiamonds = LevelRewardSessionService::CollectedDiamonds();
    LevelRewardSessionService::UnpickedSummary unpicked = LevelRewardSessionService::GetUnpickedSummary();
    state.UnpickedCoins = unpicked.coins;
    state.UnpickedDiamonds = unpicked.diamonds;
    state.CollectedWeapons = LevelRewardSessionService::CollectedWeapons();
    state.CollectedWeaponIsFragment = LevelRewardSessionService::CollectedWeaponIsFragment();
    return state;
}

void FailPanelFlowController::ClaimUnpickedRewards() const { LevelRewardSessionService::ClaimUnpickedRewards(); }

void FailPanelFlowController::ClaimCollectedRewardsAndExit() const {
    // Claimed before leaving, because ExitToMenu ends the run to which these rewards belong.
    LevelRewardSessionService::ClaimCollectedRewards();
    GameFlowService::ExitToMenu();
}

}
