/*
 * Leads between the equipment page and the pages where things are taken apart. A wish is noted in
 * a static flag, the player is led to the equipment page, and GoOnIfPending fulfils the wish
 * there. A second shared value, tabToReturnTo, remembers the tab to show on the way back.
 */
#include "game/pages/equipment/BackpackNavigation.h"

#include <utility>

#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/workshop/UIWorkshopMain.h"

namespace Tolvane {

void BackpackNavigation::OpenInventoryPage(InventoryTab fullTab) {
    // Noted before leading the way, so that it is already there whenever the equipment page shows.
    isExpansionPending = true;
    LeadToInventoryPage(fullTab);
}

void BackpackNavigation::LeadToInventoryPage(InventoryTab tab) {
    auto* menu = UIController::GetPage<UIMainMenu>();
    if (!menu->IsPageDisplayed()) {
        // The lobby is loaded anew.
        MainMenuFlowService::SetFirstTab(MainMenuTab::Equip);
        return LobbyWanted.Raise();
    }
    // Whatever lies above the lobby would hide the way.
    auto* equipment = UIController::GetPage<UIInventoryMain>();
    for (UIPage* page : UIController::DisplayedPages())
        if (page != equipment && page->SortingOrder() >= equipment->SortingOrder()) UIController::HidePage(*page);
    menu->SelectEquipmentTab();
    equipment->SetActiveTab(tab);
}

void BackpackNavigation::OpenRecyclePage() {
    isRecyclePagePending = true;
    LeadToInventoryPage(InventoryTab::Weapons);
}

void BackpackNavigation::LeaveInventoryPage() {
    auto* equipment = UIController::GetPage<UIInventoryMain>();
    if (!equipment->IsPageDisplayed()) return;
    // Read before the page is hidden. If the page wasn't displayed, the tab remembered earlier
    // stays.
    tabToReturnTo = equipment->ResolveCurrentInventoryTab();
    UIController::HidePage(*equipment);
}

void BackpackNavigation::ShowRecyclePage() {
    UIController::ShowPage<UIRecycle>();
    LeaveInventoryPage();
}

void BackpackNavigation::ShowTakeApartPage() {
    UIWorkshopMain::ShowTakeApart();
    // Set last, so it replaces whatever tab was remembered before.
    tabToReturnTo = InventoryTab::Equipment;
}

void BackpackNavigation::ReturnToInventoryPage() {
    // Taking the tab resets it to Weapons, so a return with no tab remembered since then opens
    // Weapons.
    UIController::GetPage<UIInventoryMain>()->SetFirstTab(std::exchange(tabToReturnTo, InventoryTab::Weapons));
    // Through the lobby: the player may have been led away from another tab, where the page would lie over everything.
    UIController::GetPage<UIMainMenu>()->SelectEquipmentTab();
}

void BackpackNavigation::GoOnIfPending() {
    // Each flag is cleared before its action runs, so showing the equipment page again on the way
    // can't repeat it.
    if (std::exchange(isExpansionPending, false)) UIController::GetPage<UIInventoryMain>()->OfferRoom();
    if (std::exchange(isRecyclePagePending, false)) ShowRecyclePage();
}

}
