#pragma once

namespace Tolvane {

// What the player has bought beyond things: comforts that last. They come with the pass for as long as it runs; the one
// without advertisements can also be bought for good.
class PlayerPrivilegeService {
public:
    // Whatever an advertisement would earn is had at once.
    static bool HasSkipAdsPrivilege();
    static bool HasMainChestOpenTimeDiscountPrivilege();
    static bool HasMainChestDiamondCostDiscountPrivilege();

    // Of the pass alone, by the number in its table.
    static bool HasVipPrivilege(int privilegeId);
    // Written at once.
    static void GrantPermanentSkipAdsPrivilege();
};

}
