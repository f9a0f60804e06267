#include "game/pages/shop/ShoppingMenuFeatureController.h"

namespace Tolvane {

void ShoppingMenuFeatureController::InitVipCard() {
    vip.title->Object().Parent()->SetActive(false);  // still to come
}
void ShoppingMenuFeatureController::RefreshVipSection() {}
void ShoppingMenuFeatureController::RefreshVipDynamicStateIfNeeded() {}
bool ShoppingMenuFeatureController::IsVipRewardWaiting() { return false; }

}
