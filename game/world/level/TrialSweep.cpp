/*
 * Completes a tower floor in one call by building its level, spreading its rewards over rooms and
 * chests, and booking each drop directly. CompleteTrialSweepChallengeInstantly sets up run,
 * tracking and session first, since ApplyTrialSweepDrop registers into that session, and calls
 * OnLevelCompleted after the last drop.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "game/world/level/TrialLevelRuntimeLoader.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// A floor of the tower, settled without playing it: its rewards are counted as if he had picked them all up.

bool LevelController::CompleteTrialSweepChallengeInstantly() {
    EnsureLevelSaveReady();
    if (!levelsDatabase) {
        Log::Error("[LevelController] CompleteTrialSweepChallengeInstantly: LevelsDatabase 未就绪。");
        return false;
    }
    int trialId = PendingTrialLevelId();
    // A pending floor wins; 0 or less means none, and the save's floor is resolved instead.
    if (trialId <= 0) trialId = TrialLevelFlowService::ResolveTrialLevelIdToLoad(Save().TrialChallengeRowId);
    std::shared_ptr<LevelData> level = BuildTrialLevel(trialId);
    // Runs before the failure check, so it happens whether or not the level could be built.
    TakePending();
    if (!level) return false;
    TrialLevelFlowService::BeginTowerRun(trialId);
    RolePuzzleTrackRuntime::BeginLevel();
    currentLevelData = level;
    ActiveRoom::SetLevelData(level);
    ActiveRoom::SetLevelData(TrialLevelTable::Get(trialId)->WorldIndex, 0);

    LevelRewardSessionService::ResetSession();
    DistributeRewardBetweenRooms(*level);
    // Added before the lists are walked below, so that the pool's drops are given too.
    AppendTrialDropPoolRewardsToLastRoom(trialId);
    auto give = [](const Rewards& rewards) {
        for (const DropData& drop : LevelDropPoolStringParser::ExpandDropAndPassEntries(rewards))
            ApplyTrialSweepDrop(drop);
    };
    std::ranges::for_each(roomRewards, give);
    for (const std::vector<Rewards>& chests : roomChestRewardsByRoom) std::ranges::for_each(chests, give);
    // Has to come after BeginLevel, which empties the action list.
    RolePuzzleTrackRuntime::AddAction(EventAction::LevelDrop);
    OnLevelCompleted();
    return true;
}

void LevelController::ApplyTrialSweepDrop(const DropData& drop) {
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::TrialSweepReward);
    // At least one card or item is given even for an amount of 0; currency below uses the amount
    // as it stands.
    int count = std::max(drop.Amount, 1);
    if (drop.DropType == DropableItemType::Currency) {
        if (drop.CurrencyType == CurrencyType::Diamonds)
            LevelRewardSessionService::RegisterCollectedDiamonds(drop.Amount);
        else LevelRewardSessionService::RegisterCollectedCoins(drop.Amount);
    } else if (drop.DropType == DropableItemType::WeaponCard) {
        for (int i = 0; i < count; ++i) OnWeaponCardPicked(drop.Weapon.Get(), false);
    } else if (drop.DropType == DropableItemType::Weapon && drop.Weapon) {
        // A weapon counts as a picked card and also enters the inventory as equipment, at level 1
        // or above. A drop of this type without a weapon falls through to the item branch.
        OnWeaponCardPicked(drop.Weapon.Get(), false);
        InventoryFlowRuntime::Model().AddEquipmentItem(drop.Weapon->ID(), std::max(drop.Level, 1), drop.DropRarity,
                                                       true);
    } else if (drop.ItemTableItemId > 0) {
        InventoryFlowRuntime::Model().AddItem(drop.ItemTableItemId, count, std::max(drop.Level, 1));
        if (drop.DropType == DropableItemType::Drop)
            LevelRewardSessionService::RegisterCollectedItem(drop.ItemTableItemId, count);
    }
}

}
