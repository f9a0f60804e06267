/*
 * Decides whether a revive may happen, by diamonds, by ad or by the free one of the save. The
 * three ways check their own condition and then meet in Revive, which raises the caller's count,
 * saves and raises ReviveWanted. A refused attempt leaves the count as it was.
 */
#include "game/pages/results/GameOverFlowController.h"

#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/services/SaveController.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"

namespace Tolvane {

namespace {

constexpr int RevivePriceWithoutSettings = 100;

}

GameOverFlowState GameOverFlowController::BuildState(int reviveCountThisLevel) const {
    GameOverFlowState state;
    const GameSettings* settings = GameSettings::GetSettings();
    state.RevivePrice = settings ? settings->RevivePrice().amount : RevivePriceWithoutSettings;
    state.EffectiveDiamondBalance = LevelRewardSessionService::GetEffectiveBalance(CurrencyType::Diamonds);
    state.RemainingRevives = maxRevivesPerLevel - reviveCountThisLevel;
    // Both must hold: with 120 diamonds, a price of 100 and all revives used, the answer is still
    // no.
    state.CanRevive = state.EffectiveDiamondBalance >= state.RevivePrice && state.RemainingRevives > 0;
    state.IsParcelAtStake = LevelRewardSessionService::ParcelAtStake() > 0 && state.RemainingRevives > 0;
    return state;
}

bool GameOverFlowController::TryRevive(int& reviveCountThisLevel) const {
    // Built anew at the click, so the price that is checked is also the price that is spent.
    GameOverFlowState state = BuildState(reviveCountThisLevel);
    if (!state.CanRevive) return false;
    {
        // Lives to the closing brace, so it spans the spending and is gone before the revive is
        // reported.
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::DiamondRevive);
        if (!LevelRewardSessionService::Spend(CurrencyType::Diamonds, state.RevivePrice)) return false;
    }
    RolePuzzleTrackRuntime::ReportDiamondRevive();
    Revive(reviveCountThisLevel);
    return true;
}

bool GameOverFlowController::TryReviveViaAd(int& reviveCountThisLevel) const {
    if (!HasRevivesLeft(reviveCountThisLevel)) return false;
    RolePuzzleTrackRuntime::ReportAdRevive();
    Revive(reviveCountThisLevel);
    return true;
}

bool GameOverFlowController::IsFirstFreeReviveAvailable() const { return !LevelSave::Get().FirstFreeReviveConsumed; }

bool GameOverFlowController::TryReviveViaFirstFree(int& reviveCountThisLevel) const {
    if (!HasRevivesLeft(reviveCountThisLevel) || !IsFirstFreeReviveAvailable()) return false;
    // Set before Revive, because the save happens in there; set later, the mark would miss that
    // save.
    LevelSave::Get().FirstFreeReviveConsumed = true;
    Revive(reviveCountThisLevel);
    return true;
}

// Count and save come first, so listeners of ReviveWanted run when both are done.
void GameOverFlowController::Revive(int& reviveCountThisLevel) const {
    ++reviveCountThisLevel;
    SaveController::Save(true);
    ReviveWanted.Raise();
}

void GameOverFlowController::OpenFailPanel() const { FailPanelWanted.Raise(); }

}
