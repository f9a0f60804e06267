#pragma once

namespace Tolvane {

// What the player has bought beyond things: comforts that last.
class PlayerPrivilegeService {
public:
    static bool HasSkipAdsPrivilege();
    static bool HasMainChestOpenTimeDiscountPrivilege();
    static bool HasMainChestDiamondCostDiscountPrivilege();
};

}
