#pragma once

#include <utility>
#include <vector>

#include "game/rules/progression/BossMoneyTable.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

// Record "boss_supply".
struct BossSupplySave : ISaveObject {
    int LastResetUtcDay = 0;  // as 20261222
    int DailyClaimCount = 0;  // since then
    BOOST_DESCRIBE_CLASS(BossSupplySave, (), (LastResetUtcDay, DailyClaimCount), (), ())
};

// Now and then a boss knocks in the lobby with a part of his savings. The player takes it for an advertisement or for
// diamonds; each time he does, the next one of the same day is a little larger.
class BossSupplyService {
public:
    static float GetSpawnIntervalSeconds();
    static float GetEventLifetimeSeconds();
    // He comes so many seconds from now, also when they pass in a level. A game that starts knows of no visit.
    static void SettleNextVisit(float seconds);
    static bool IsVisitDue();
    static void ForgetNextVisit();
    static bool IsDailyLimitReached();

    // Of the present player; empty when there is nothing to give.
    static const BossMoneyTableRow* GetCurrentMoneyRow();
    // Begins a new count with every day.
    static BossSupplySave& GetSaveAndApplyDailyReset();
    static int CalculateNextRewardAmount(int baseAmount, int claimedSoFar);
    // By how much that amount is above the base one, in hundredths of a percent and as the player reads it.
    static int GetCumulativeSegmentSumBasisForClaimCount(int claimedSoFar);
    static int GetThisClaimDisplayPercent(int claimedSoFar);
    static bool IsNextRewardGrowthCapped(int claimedSoFar);
    // What each claim of a day adds, and how many of them do.
    static std::vector<int> GetGrowthStepBasisPoints();
    static int GetGrowthSteps();  // different amounts that there may be, the base one included
    static int GetGrowthClaimCountCap();
    static int BasisPointsToDisplayPercentInt(int basisPoints);

    // Item and amount; 0 of nothing is free.
    static std::pair<int, int> GetInstantClaimCost();
    // False, with nothing taken, when the player can't pay.
    static bool TrySpendInstantClaimCost();
    // What was granted, 0 when there was nothing to give. A day that ends in between takes nothing from what the player
    // was promised.
    static int GrantRewardAndAdvance();
};

}
