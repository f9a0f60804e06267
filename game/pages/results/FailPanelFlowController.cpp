#include "game/pages/results/FailPanelFlowController.h"

namespace Tolvane {

FailPanelRewardState FailPanelFlowController::BuildState() const {
    FailPanelRewardState state;
    state.CollectedCoins = LevelRewardSessionService::CollectedCoins();
    state.CollectedDiamonds = LevelRewardSessionService::CollectedDiamonds();
    LevelRewardSessionService::UnpickedSummary unpicked = LevelRewardSessionService::GetUnpickedSummary();
    state.UnpickedCoins = unpicked.coins;
    state.UnpickedDiamonds = unpicked.diamonds;
    state.CollectedWeapons = LevelRewardSessionService::CollectedWeapons();
    state.CollectedWeaponIsFragment = LevelRewardSessionService::CollectedWeaponIsFragment();
    state.CollectedItems = LevelRewardSessionService::CollectedItems();
    return state;
}

void FailPanelFlowController::ClaimUnpickedRewards() const { LevelRewardSessionService::ClaimUnpickedRewards(); }

void FailPanelFlowController::ClaimCollectedRewards() const { LevelRewardSessionService::ClaimCollectedRewards(); }

void FailPanelFlowController::ClaimCollectedRewardsAndExit() const {
    ClaimCollectedRewards();
    MenuWanted.Raise();
}

}
