/*
 * Keeps the monthly pass as an end time in the shop's save and works out the days left and the
 * waiting reward from it. GrantVipMonthlyCard moves the end and opens both rewards, ClaimReward
 * closes them, and the save's ResetCycleState opens the daily one again. VipCardOwned and
 * VipCardCount follow the end only when SyncVipActiveState runs.
 */
#include "game/rules/shop/VipMonthlyCard.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/shop/PrivilegeTable.h"
#include "game/rules/shop/ShoppingMenuSave.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int VipMonthlyCardId = 90000001;
constexpr std::int64_t TicksPerDay = 86400 * Clock::TicksPerSecond;

// Whole UTC days; the division drops the time of day.
std::int64_t Today() { return Clock::UtcTicks() / TicksPerDay; }

}

const MonthlyCardConfigRow* VipMonthlyCard::GetVipMonthlyCardRow() { return MonthlyCardTable::Get(VipMonthlyCardId); }

int VipMonthlyCard::GetVipRemainingDays() {
    const MonthlyCardConfigRow* card = GetVipMonthlyCardRow();
    if (!card || card->CardTime <= 0) return 0;
    // With an end on day 130, any hour of day 100 gives 30 days, day 129 gives 1 and day 130 gives
    // 0.
    std::int64_t lastDay = ShoppingMenuSave::Get().VipActiveEndUtcTicks / TicksPerDay;
    return static_cast<int>(std::max<std::int64_t>(lastDay - Today(), 0));
}

void VipMonthlyCard::SyncVipActiveState() {
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    bool isActive = GetVipRemainingDays() > 0;
    if (save.VipCardOwned == isActive) return;
    save.VipCardOwned = isActive;
    // The count starts over with the pass, so that HasReachedVipBuyLimit lets the player buy
    // again.
    if (!isActive) save.VipCardCount = 0;
    ShoppingMenuSave::MarkDirty();
}

// A BuyMax of 0 means no limit.
bool VipMonthlyCard::HasReachedVipBuyLimit() {
    const MonthlyCardConfigRow* card = GetVipMonthlyCardRow();
    return card && card->BuyMax > 0 && ShoppingMenuSave::Get().VipCardCount >= card->BuyMax;
}

void VipMonthlyCard::GrantVipMonthlyCard() {
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    // Counts from the later of the old end and today. On day 100 with a CardTime of 30, an end on
    // day 110 moves to 140, while one that passed on day 90 moves to 130. The table must hold the
    // card here.
    std::int64_t start = std::max(save.VipActiveEndUtcTicks / TicksPerDay, Today());
    save.VipActiveEndUtcTicks = (start + GetVipMonthlyCardRow()->CardTime) * TicksPerDay;
    ++save.VipCardCount;
    save.VipCardOwned = true;
    // Buying again while a pass still runs opens the first gift anew, too.
    save.VipDailyRewardClaimed = save.VipFirstReceiveAwardClaimed = false;
    ShoppingMenuSave::MarkDirty();
}

std::vector<VipMonthlyCard::PrivilegeDisplayEntry> VipMonthlyCard::BuildVipPrivilegeEntries() {
    std::vector<PrivilegeDisplayEntry> entries;
    const MonthlyCardConfigRow* card = GetVipMonthlyCardRow();
    // The lists of the row belong together by index. Texts and items may be fewer than the
    // privileges; what is lacking falls back to the privilege's own description and to item 0.
    for (std::size_t i = 0; card && i < card->PrivilegeId.size(); ++i) {
        const PrivilegeConfigRow* privilege = PrivilegeTable::Get(card->PrivilegeId[i]);
        std::string textId = i < card->PrivilegeText.size() ? card->PrivilegeText[i] : "";
        if (textId.empty() && privilege) textId = privilege->Description;
        int itemId = i < card->BuyItemConfig.size() ? card->BuyItemConfig[i].itemId : 0;
        entries.push_back({card->PrivilegeId[i], LanguageTable::Get(textId, textId), itemId});
    }
    return entries;
}

std::string VipMonthlyCard::GetMonthlyCardTitleText() {
    const MonthlyCardConfigRow* card = GetVipMonthlyCardRow();
    return card ? LanguageTable::Format(card->CardName, card->CardTime) : "";
}

std::string VipMonthlyCard::GetMonthlyCardPrivilegeText() {
    std::string lines;
    // Entries exist only when the card does, so its row needs no check inside the loop.
    for (const PrivilegeDisplayEntry& entry : BuildVipPrivilegeEntries())
        if (!entry.Text.empty())
            lines += (lines.empty() ? "" : "\n") +
                     LanguageTable::ApplyFormat(entry.Text, {std::to_string(GetVipMonthlyCardRow()->CardTime)});
    return lines;
}

bool VipMonthlyCard::IsRewardWaiting() {
    return GetVipRemainingDays() > 0 && !ShoppingMenuSave::Get().VipDailyRewardClaimed;
}

std::vector<ItemAmount> VipMonthlyCard::ClaimReward() {
    if (!IsRewardWaiting()) return {};
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    bool isFirst = !save.VipFirstReceiveAwardClaimed;
    // IsRewardWaiting is true only with a row, because without one no days remain.
    const MonthlyCardConfigRow& card = *GetVipMonthlyCardRow();
    // A copy, so that changing the first item below does not touch the table.
    std::vector<ItemAmount> rewards = isFirst ? card.BuyItemConfig : card.DailyReward;
    // Leaves before the marks are set, so an empty list does not use up the claim.
    if (rewards.empty()) return {};
    // Every new pass begins with a bag of diamonds, whatever the table calls it.
    if (isFirst) rewards.front().itemId = CurrencyController::DiamondItemId;
    auto reason = RoleItemTrackRuntime::UseAction(isFirst ? EventAction::VipReward : EventAction::MonthlyCardReward);
    for (const ItemAmount& reward : rewards) InventoryFlowRuntime::Model().AddItem(reward.itemId, reward.amount, 1);
    // The first gift takes the place of the daily reward, which then waits for the next cycle.
    save.VipFirstReceiveAwardClaimed = save.VipDailyRewardClaimed = true;
    ShoppingMenuSave::MarkDirty();
    return rewards;
}

}
