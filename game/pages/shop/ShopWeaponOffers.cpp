#include "game/pages/shop/ShoppingMenuFeatureController.h"

namespace Tolvane {

void ShoppingMenuFeatureController::InitWeaponOffers() {
    weapons.section->Object().SetActive(false);  // still to come
}
void ShoppingMenuFeatureController::RefreshWeaponPurchaseSection() {}
void ShoppingMenuFeatureController::RefreshWeaponPurchaseTimersOnly() {}
void ShoppingMenuFeatureController::RerollWeaponPurchaseGoods() {}
void ShoppingMenuFeatureController::EnsureWeaponPurchaseGoodsInitialized() {}

}
