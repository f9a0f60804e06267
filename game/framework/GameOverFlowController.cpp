/*
 * Decides whether a lost level may go on, and carries the revive out. There are three ways:
 * diamonds, an ad and the first free revive. Each checks its own condition and then ends in
 * Revive, which counts, saves and resumes the game. The counter belongs to the caller and comes in
 * by reference; it changes only when a revive goes through.
 */
#include "game/framework/GameOverFlowController.h"

#include "game/framework/GameFlowService.h"
#include "game/framework/SaveController.h"
#include "game/level/GameSettings.h"
#include "game/level/LevelSave.h"
#include "game/level/loot/LevelRewardSessionService.h"
#include "game/platform/RoleItemTrackRuntime.h"
#include "game/platform/RolePuzzleTrackRuntime.h"

namespace Tolvane {

namespace {

constexpr int RevivePriceWithoutSettings = 100;

}

GameOverFlowState GameOverFlowController::BuildState(int reviveCountThisLevel) const {
    GameOverFlowState state;
    const GameSettings* settings = GameSettings::GetSettings();
    // Without settings the price falls back to 100.
    state.RevivePrice = settings ? settings->RevivePrice().amount : RevivePriceWithoutSettings;
    state.EffectiveDiamondBalance = LevelRewardSessionService::GetEffectiveBalance(CurrencyType::Diamonds);
    state.RemainingRevives = maxRevivesPerLevel - reviveCountThisLevel;
    // Having exactly the price is enough: at 100 diamonds and a price of 100 one can revive, as
    // long as a revive is left.
    state.CanRevive = state.EffectiveDiamondBalance >= state.RevivePrice && state.RemainingRevives > 0;
    return state;
}

bool GameOverFlowController::TryRevive(int& reviveCountThisLevel) const {
    GameOverFlowState state = BuildState(reviveCountThisLevel);
    if (!state.CanRevive) return false;
    {
        // The block limits the life of reason to the spending; it is gone before the revive is
        // reported.
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::DiamondRevive);
        // Spending can still fail after the check above; then nothing is reported or counted.
        if (!LevelRewardSessionService::Spend(CurrencyType::Diamonds, state.RevivePrice)) return false;
    }
    RolePuzzleTrackRuntime::ReportDiamondRevive();
    Revive(reviveCountThisLevel);
    return true;
}

bool GameOverFlowController::TryReviveViaAd(int& reviveCountThisLevel) const {
    // Neither price nor balance matters here, only the count.
    if (!HasRevivesLeft(reviveCountThisLevel)) return false;
    RolePuzzleTrackRuntime::ReportAdRevive();
    Revive(reviveCountThisLevel);
    return true;
}

bool GameOverFlowController::IsFirstFreeReviveAvailable() const {
    return !SaveController::GetSaveObject<LevelSave>("level").FirstFreeReviveConsumed;
}

bool GameOverFlowController::TryReviveViaFirstFree(int& reviveCountThisLevel) const {
    if (!HasRevivesLeft(reviveCountThisLevel) || !IsFirstFreeReviveAvailable()) return false;
    // Set before Revive, because Revive saves: the used-up free revive goes into that same save.
    SaveController::GetSaveObject<LevelSave>("level").FirstFreeReviveConsumed = true;
    Revive(reviveCountThisLevel);
    return true;
}

void GameOverFlowController::Revive(int& reviveCountThisLevel) const {
    ++reviveCountThisLevel;
    SaveController::Save(true);
    GameFlowService::ReviveAfterGameOver();
}

void GameOverFlowController::OpenFailPanel() const { GameFlowService::OpenFailPanel(); }

}
