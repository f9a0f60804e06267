#pragma once

#include <cstdint>

namespace Tolvane {

// What the player has bought beyond things: comforts that last. They come with the pass for as long as it runs; the one
// without advertisements can also be bought for good.
class PlayerPrivilegeService {
public:
    // Whatever an advertisement would earn is had at once.
    static bool HasSkipAdsPrivilege();
    static bool HasMainChestOpenTimeDiscountPrivilege();
    static std::int64_t MainChestOpenTimeDiscountEnd();  // in UTC ticks; it may be over, and 0 is never
    static bool HasMainChestDiamondCostDiscountPrivilege();

    // By the number in the table of passes.
    static bool HasPrivilege(int privilegeId);
    static bool HasVipPrivilege(int privilegeId);  // of the pass alone
    static bool HasPermanentNoAdsPrivilege();
    // Written at once.
    static void GrantPermanentSkipAdsPrivilege();
};

}
