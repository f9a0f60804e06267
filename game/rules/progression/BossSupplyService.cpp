/*
 * Times the boss's supply visits and works out their rewards, which grow with each claim of the
 * day up to a cap. The timer lives in memory, while the day's count is in the save and starts
 * again with a new UTC day. The methods don't call one another in sequence: a caller asks
 * IsVisitDue and IsDailyLimitReached, takes any price with TrySpendInstantClaimCost, and then
 * calls GrantRewardAndAdvance.
 */
#include "game/rules/progression/BossSupplyService.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "engine/core/Time.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// In real time since start-up; empty until the lobby is first seen.
std::optional<float> nextVisitTime;

BossSupplySave& Save() { return SaveController::GetSaveObject<BossSupplySave>("boss_supply"); }

}

float BossSupplyService::GetSpawnIntervalSeconds() {
    return static_cast<float>(std::max(GlobeTable::GetValue(GlobeTable::SupplyInterval, 600), 1));
}

float BossSupplyService::GetEventLifetimeSeconds() {
    return static_cast<float>(std::max(GlobeTable::GetValue(GlobeTable::SupplyLifetime, 60), 1));
}

void BossSupplyService::ForgetNextVisit() { nextVisitTime.reset(); }
void BossSupplyService::SettleNextVisit(float seconds) { nextVisitTime = Time::UnscaledNow() + seconds; }

bool BossSupplyService::IsVisitDue() {
    // The first question only starts the timer, so a visit is due one full interval later. The
    // same happens after ForgetNextVisit.
    if (!nextVisitTime) SettleNextVisit(GetSpawnIntervalSeconds());
    return Time::UnscaledNow() >= *nextVisitTime;
}

bool BossSupplyService::IsDailyLimitReached() {
    // Goes through the daily reset, so yesterday's claims don't count against today.
    return GetSaveAndApplyDailyReset().DailyClaimCount >= GlobeTable::GetValue(GlobeTable::SupplyClaimsPerDay, 144);
}

const BossMoneyTableRow* BossSupplyService::GetCurrentMoneyRow() {
    const BossMoneyTableRow* row = BossMoneyTable::GetOrFallback(std::max(ExperienceController::CurrentLevel(), 1));
    // A money cell that couldn't be read leaves zeros in its row, which is treated here like no
    // row at all.
    return row && row->ItemId > 0 && row->BaseAmount > 0 ? row : nullptr;
}

BossSupplySave& BossSupplyService::GetSaveAndApplyDailyReset() {
    BossSupplySave& save = Save();
    // Any other day resets the count, also an earlier one after the clock was set back.
    if (int today = Clock::UtcDay(); save.LastResetUtcDay != today) {
        save.LastResetUtcDay = today;
        save.DailyClaimCount = 0;
        SaveController::MarkAsSaveIsRequired();
    }
    return save;
}

int BossSupplyService::CalculateNextRewardAmount(int baseAmount, int claimedSoFar) {
    if (baseAmount <= 0) return 0;
    auto growth = static_cast<float>(GetCumulativeSegmentSumBasisForClaimCount(claimedSoFar));
    // With a base of 200 and steps of 1000 and 2000, the third claim has a growth of 3000, so 1.3
    // times 200 makes 260. The maximum below keeps rounding from going under the base.
    float amount = (growth / 10000 + 1) * static_cast<float>(baseAmount);
    return std::max(static_cast<int>(std::nearbyint(amount)), baseAmount);
}

std::vector<int> BossSupplyService::GetGrowthStepBasisPoints() {
    std::vector<int> steps = ParseInts(GlobeTable::GetRawValue(GlobeTable::SupplyGrowthPerStep, "1000"), '+');
    for (int& step : steps) step = std::max(step, 0);
    return steps;
}

int BossSupplyService::GetGrowthSteps() { return std::max(GlobeTable::GetValue(GlobeTable::SupplyGrowthSteps, 5), 1); }

int BossSupplyService::GetGrowthClaimCountCap() {
    // One less than the number of steps, because the first claim is paid without growth. A shorter
    // list ends the growth sooner.
    return std::min(static_cast<int>(GetGrowthStepBasisPoints().size()), GetGrowthSteps() - 1);
}

int BossSupplyService::GetCumulativeSegmentSumBasisForClaimCount(int claimedSoFar) {
    std::vector<int> steps = GetGrowthStepBasisPoints();
    // The clamp keeps the end of the sum inside the list, however many claims were made.
    return std::accumulate(steps.begin(), steps.begin() + std::clamp(claimedSoFar, 0, GetGrowthClaimCountCap()), 0);
}

int BossSupplyService::GetThisClaimDisplayPercent(int claimedSoFar) {
    return BasisPointsToDisplayPercentInt(GetCumulativeSegmentSumBasisForClaimCount(claimedSoFar));
}

bool BossSupplyService::IsNextRewardGrowthCapped(int claimedSoFar) { return claimedSoFar >= GetGrowthClaimCountCap(); }

int BossSupplyService::BasisPointsToDisplayPercentInt(int basisPoints) {
    // In the default rounding mode halves go to the even number: 1250 is 12.5 and shows as 12.
    return static_cast<int>(std::nearbyint(std::max(basisPoints, 0) / 100.0));
}

std::pair<int, int> BossSupplyService::GetInstantClaimCost() {
    return ParsePair(GlobeTable::GetRawValue(GlobeTable::SupplyInstantClaimPrice, "10000002+100"))
        .value_or(std::pair(0, 0));
}

bool BossSupplyService::TrySpendInstantClaimCost() {
    auto [itemId, amount] = GetInstantClaimCost();
    // Without a positive price there is nothing to take, and the claim may go ahead.
    if (itemId <= 0 || amount <= 0) return true;
    InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    if (inventory.GetItemCount(itemId) < amount) return false;
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::BossSupplyClaim);
    inventory.UpdateItem(itemId, -amount);
    return true;
}

int BossSupplyService::GrantRewardAndAdvance() {
    const BossMoneyTableRow* row = GetCurrentMoneyRow();
    if (!row) return 0;
    // Uses the count before it is raised, so the day's first claim pays the base amount. The day
    // and the limit aren't checked here; IsDailyLimitReached has to be asked beforehand.
    int amount = CalculateNextRewardAmount(row->BaseAmount, Save().DailyClaimCount);
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::BossSupplyClaim);
    InventoryFlowRuntime::Model().AddItem(row->ItemId, amount, 1);
    ++Save().DailyClaimCount;
    SaveController::Save(true);
    return amount;
}

}
