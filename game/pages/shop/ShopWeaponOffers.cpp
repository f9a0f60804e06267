#include "game/pages/shop/ShoppingMenuFeatureController.h"

namespace Tolvane {

void ShoppingMenuFeatureController::InitWeaponOffers() {}
void ShoppingMenuFeatureController::RefreshWeaponPurchaseSection() {}
void ShoppingMenuFeatureController::RefreshWeaponPurchaseTimersOnly() {}
void ShoppingMenuFeatureController::RerollWeaponPurchaseGoods() {}
void ShoppingMenuFeatureController::EnsureWeaponPurchaseGoodsInitialized() {}

}
