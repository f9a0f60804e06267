#include "game/rules/parcels/ChestOpenFlowController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

namespace {

ChestOpenRewardEntryModel MapEntry(const ChestRewardResult& reward) {
    ChestOpenRewardEntryModel entry;
    entry.RewardType = reward.Type;
    entry.Amount = reward.Amount;
    entry.DropItemId = reward.DropItemId;
    entry.DisplayLevel = reward.DropItemId > 0 ? std::max(reward.WeaponLevel, 1) : 0;
    return entry;
}

}

void ChestOpenFlowController::BeginOpen(int slotIndex, int chestItemId, std::vector<ChestRewardResult> rewards) {
    if (chestItemId <= 0 || rewards.empty()) {
        Log::Warning("[ChestOpenFlow] BeginOpen ignored. slot={}, chestItemId={}, rewards={}", slotIndex, chestItemId,
                     rewards.size());
        return;
    }
    ChestSlotController::SetLastOpenedChestData({slotIndex, chestItemId, std::move(rewards)});
    ContinueOpen();
}

void ChestOpenFlowController::ContinueOpen() {
    std::optional<ChestSlotController::OpenedChest> opened = ChestSlotController::PendingOpenChest();
    if (!opened) return;
    preparedRewards = std::move(opened->rewards);
    model = {};
    model.IsVisible = true;
    model.SlotIndex = opened->slotIndex;
    model.ChestItemId = opened->chestItemId;
    model.Stage = ChestOpenFlowStage::BaseReveal;
    model.IsDoubled = opened->isDoubled;
    std::ranges::transform(preparedRewards, std::back_inserter(model.Rewards), MapEntry);
    view.Apply(model);
}

bool ChestOpenFlowController::RevealNext() {
    if (model.Stage != ChestOpenFlowStage::BaseReveal || model.WaitingForSummaryTransition) return false;
    ++model.RevealIndex;
    model.WaitingForSummaryTransition = model.RevealIndex == static_cast<int>(model.Rewards.size());
    view.Apply(model);
    return !model.WaitingForSummaryTransition;
}

void ChestOpenFlowController::ShowSummary() {
    if (!model.WaitingForSummaryTransition) return;
    model.WaitingForSummaryTransition = false;
    model.Stage = ChestOpenFlowStage::Summary;
    view.Apply(model);
}

void ChestOpenFlowController::Multiply(int multiplier) {
    for (ChestRewardResult& reward : preparedRewards)
        reward.Amount = std::max(Numbers::Clamp(std::int64_t{reward.Amount} * multiplier), 1);
}

bool ChestOpenFlowController::ApplySummaryRewards(int multiplier) {
    if (!IsClaimable()) return false;
    Multiply(multiplier);
    ChestSlotController::FinalizeOpenChest(preparedRewards);
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 1, 0);
    preparedRewards.clear();
    model = {};
    view.Apply(model);
    return true;
}

bool ChestOpenFlowController::ClaimWithAd(std::function<void(bool)> onAdFinished, bool applyRewardsOnSuccess) {
    if (!IsClaimable()) return false;
    auto finish = [flow = Ref<ChestOpenFlowController>(this), onAdFinished, applyRewardsOnSuccess](bool isWatched) {
        bool isRewarded = isWatched && flow && flow->IsClaimable();
        if (isRewarded) {
            flow->Multiply(2);
            ChestSlotController::DoubleOpenChest(flow->preparedRewards);
            if (applyRewardsOnSuccess) flow->Receive();
        }
        if (onAdFinished) onAdFinished(isRewarded);
    };
    if (PlayerPrivilegeService::HasSkipAdsPrivilege()) finish(true);
    else
        AdsManager::ShowRewarded([finish] { finish(true); }, [finish] { finish(false); },
                                 EventAction::AdSettlementChestDouble);
    return true;
}

}
