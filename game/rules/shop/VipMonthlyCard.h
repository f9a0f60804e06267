#pragma once

#include "game/rules/shop/MonthlyCardTable.h"

namespace Tolvane {

// The pass: for a month the player has privileges and gets something in every cycle of the shop. It ends at the start
// of a UTC day.
class VipMonthlyCard {
public:
    static const MonthlyCardConfigRow* GetVipMonthlyCardRow();
    // 0: the player has none.
    static int GetVipRemainingDays();
    // Takes note that it has run out. Its end stays in the save: when only the device's clock was wrong, putting it
    // right brings the days back.
    static void SyncVipActiveState();

    static bool HasReachedVipBuyLimit();
    // The player has paid. A second one lengthens the first.
    static void GrantVipMonthlyCard();

    // For a page that lists what the pass gives.
    struct PrivilegeDisplayEntry {
        int PrivilegeId = 0;
        std::string Text;
        int RewardItemId = 0;  // whose picture stands beside it; 0 for none
    };
    static std::vector<PrivilegeDisplayEntry> BuildVipPrivilegeEntries();
    static std::string GetMonthlyCardTitleText();
    static std::string GetMonthlyCardPrivilegeText();  // a line for each privilege

    static bool IsRewardWaiting();
    // What was granted; empty when there was nothing to claim.
    static std::vector<ItemAmount> ClaimReward();
};

}
