#include "game/rules/shop/PlayerPrivilegeService.h"

namespace Tolvane {

bool PlayerPrivilegeService::HasSkipAdsPrivilege() { return false; }
bool PlayerPrivilegeService::HasMainChestOpenTimeDiscountPrivilege() { return false; }
bool PlayerPrivilegeService::HasMainChestDiamondCostDiscountPrivilege() { return false; }

}
