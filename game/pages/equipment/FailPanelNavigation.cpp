#include "game/pages/equipment/FailPanelNavigation.h"

#include <utility>

#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

void FailPanelWeaponUpgradeNavigation::TryOpenWeaponDetailsIfPending() {
    ItemData* weapon = std::exchange(pendingItem, nullptr).Get();
    if (!weapon) return;
    if (!WeaponQuickSlots::IsCarried(*weapon)) return UIController::GetPage<UIInventoryMain>()->OfferToPutOn(*weapon);
    ItemDetailsInfoWindow::Show(*weapon, ItemDetailsWeaponListMode::HudBarBySlotIndex);
}

void FailPanelMakeWeaponsNavigation::TryShowWorkshopIfPending() {
    if (std::exchange(hasPending, false)) UIWorkshopMain::Open();
}

}
