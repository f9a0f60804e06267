/*
 * Fulfils the wishes left by the failure page. Each is cleared before its page opens, so another
 * call does nothing until SetPending has run again.
 */
#include "game/pages/equipment/FailPanelNavigation.h"

#include <utility>

#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/workshop/UIWorkshopMain.h"

namespace Tolvane {

void FailPanelWeaponUpgradeNavigation::TryOpenWeaponDetailsIfPending() {
    if (ItemData* weapon = std::exchange(pendingItem, nullptr).Get())
        ItemDetailsInfoWindow::Show(*weapon, ItemDetailsWeaponListMode::HudBarBySlotIndex);
}

void FailPanelMakeWeaponsNavigation::TryShowWorkshopIfPending() {
    if (std::exchange(hasPending, false)) UIWorkshopMain::Open();
}

}
