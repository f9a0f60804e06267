#include "game/pages/shop/ShoppingMenuFeatureController.h"

namespace Tolvane {

void ShoppingMenuFeatureController::InitVipCard() {}
void ShoppingMenuFeatureController::RefreshVipSection() {}
void ShoppingMenuFeatureController::RefreshVipDynamicStateIfNeeded() {}
bool ShoppingMenuFeatureController::IsVipRewardWaiting() { return false; }

}
