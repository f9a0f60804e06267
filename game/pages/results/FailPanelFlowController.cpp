/*
 * Gathers what LevelRewardSessionService holds about the run into one state for the page, and
 * passes claims on to that service. The controller itself stores nothing, so a state shows the
 * moment at which it was built.
 */
#include "game/pages/results/FailPanelFlowController.h"

namespace Tolvane {

FailPanelRewardState FailPanelFlowController::BuildState() const {
    FailPanelRewardState state;
    state.CollectedCoins = LevelRewardSessionService::GetTotal(CurrencyType::Coins);
    state.CollectedDiamonds = LevelRewardSessionService::GetTotal(CurrencyType::Diamonds);
    state.Unpicked = LevelRewardSessionService::GetUnpickedSummary();
    state.CollectedWeapons = LevelRewardSessionService::CollectedWeapons();
    state.CollectedWeaponIsFragment = LevelRewardSessionService::CollectedWeaponIsFragment();
    state.CollectedItems = LevelRewardSessionService::CollectedItems();
    state.LostParcel = LevelRewardSessionService::ParcelAtStake();
    return state;
}

void FailPanelFlowController::ClaimUnpickedRewards() const { LevelRewardSessionService::ClaimUnpickedRewards(); }

void FailPanelFlowController::ClaimCollectedRewards() const { LevelRewardSessionService::ClaimCollectedRewards(); }

void FailPanelFlowController::ClaimCollectedRewardsAndExit() const {
    // Paid before the event, so whoever answers MenuWanted finds the claim already made.
    ClaimCollectedRewards();
    MenuWanted.Raise();
}

}
