/*
 * Leads the player through an opened chest: rewards are revealed one at a time, shown as a summary
 * and then paid out. BeginOpen leaves the chest with ChestSlotController and ContinueOpen picks it
 * up there. RevealNext advances until ShowSummary is due, and ApplySummaryRewards finalizes the
 * chest and clears the state. preparedRewards holds the amounts to be paid, while model holds what
 * is displayed and goes to view after each change. ClaimWithAd can double the prepared amounts
 * before they are claimed.
 */
#include "game/rules/parcels/ChestOpenFlowController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/weapons/WeaponRoster.h"

namespace Tolvane {

using namespace Engine;

namespace {

int LevelOf(const ChestRewardResult& reward) {
    // A dropped item counts by its own level whatever the reward's type, so this check comes
    // first.
    if (reward.DropItemId > 0 || reward.Type == ChestRewardType::Weapon) return std::max(reward.WeaponLevel, 1);
    if (reward.Type == ChestRewardType::WeaponCards) {
        const WeaponData* weapon = reward.WeaponId.empty() ? nullptr : WeaponRoster::GetWeapon(reward.WeaponId);
        return weapon ? weapon->DisplayLevel() : std::max(reward.WeaponLevel, 1);
    }
    // Rewards that are neither weapons, drops nor cards have no level and give 0.
    if (reward.Type != ChestRewardType::HeroCards) return 0;
    const CharacterData* character = CharactersController::GetCharacter(reward.CharacterId);
    // The upgrade index starts at 0 and the displayed level at 1; a hero who isn't found shows 1
    // too.
    return character ? character->GetCurrentUpgradeIndex() + 1 : 1;
}

// The cards of a hero look as good as their parcel.
Rarity RarityOf(const ChestRewardResult& reward, int chestItemId) {
    if (reward.Type == ChestRewardType::HeroCards) {
        constexpr Rarity ByTier[] = {Rarity::White, Rarity::Blue, Rarity::Gold};
        // TierOf must give 1 to 3 here: tier 2 reads index 1, Blue. Another value would read
        // outside the array.
        return ByTier[ChestSlotController::TierOf(chestItemId) - 1];
    }
    const WeaponData* weapon = reward.WeaponId.empty() ? nullptr : WeaponRoster::GetWeapon(reward.WeaponId);
    return weapon ? weapon->Rarity() : reward.WeaponRarity;
}

}

ChestOpenRewardEntryModel::ChestOpenRewardEntryModel(const ChestRewardResult& reward, int chestItemId)
    : RewardType(reward.Type),
      Amount(reward.Amount),
      DisplayLevel(LevelOf(reward)),
      DropItemId(reward.DropItemId),
      WeaponId(reward.WeaponId),
      CharacterId(reward.CharacterId),
      RewardRarity(RarityOf(reward, chestItemId)) {}

void ChestOpenFlowController::BeginOpen(int slotIndex, int chestItemId, std::vector<ChestRewardResult> rewards) {
    if (chestItemId <= 0 || rewards.empty()) {
        Log::Warning("[ChestOpenFlow] BeginOpen ignored. slot={}, chestItemId={}, rewards={}", slotIndex, chestItemId,
                     rewards.size());
        return;
    }
    // Stored first because ContinueOpen takes its data from there, so a fresh chest and one still
    // pending go the same way.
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
    for (const ChestRewardResult& reward : preparedRewards) model.Rewards.emplace_back(reward, model.ChestItemId);
    view.Apply(model);
}

bool ChestOpenFlowController::RevealNext() {
    if (model.Stage != ChestOpenFlowStage::BaseReveal || model.WaitingForSummaryTransition) return false;
    ++model.RevealIndex;
    // With 3 rewards, the call that brings RevealIndex to 3 sets this and returns false. Later
    // calls change nothing, and ShowSummary becomes possible.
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
    // An amount of 5 times 2 gives 10. The product is made in 64 bits and clamped, and nothing
    // falls below 1, so even an amount of 0 pays 1.
    for (ChestRewardResult& reward : preparedRewards)
        reward.Amount = std::max(Numbers::Clamp(std::int64_t{reward.Amount} * multiplier), 1);
}

bool ChestOpenFlowController::ApplySummaryRewards(int multiplier) {
    if (!IsClaimable()) return false;
    // Comes on top of a doubling by ClaimWithAd: 5 doubled to 10 stays 10 with a multiplier of 1.
    Multiply(multiplier);
    ChestSlotController::FinalizeOpenChest(preparedRewards);
    MainTaskService::Report(MainTaskEventType::MenuChestOpened, 1, 0);
    // Cleared only after FinalizeOpenChest has had the amounts.
    preparedRewards.clear();
    model = {};
    view.Apply(model);
    return true;
}

bool ChestOpenFlowController::ClaimWithAd(std::function<void(bool)> onAdFinished, bool applyRewardsOnSuccess) {
    if (!IsClaimable()) return false;
    auto finish = [flow = Ref<ChestOpenFlowController>(this), onAdFinished, applyRewardsOnSuccess](bool isWatched) {
        // Asked again because the chest may have been claimed while the ad ran. onAdFinished then
        // gets false even though the ad was watched.
        bool isRewarded = isWatched && flow && flow->IsClaimable();
        if (isRewarded) {
            flow->Multiply(2);
            // Hands over the amounts already doubled, so Multiply must run before it.
            ChestSlotController::DoubleOpenChest(flow->preparedRewards);
            if (applyRewardsOnSuccess) flow->Receive();
        }
        if (onAdFinished) onAdFinished(isRewarded);
    };
    RewardedAd::Watch(finish, EventAction::AdSettlementChestDouble);
    // Says only that the ad was requested; whether it paid off comes through onAdFinished.
    return true;
}

}
