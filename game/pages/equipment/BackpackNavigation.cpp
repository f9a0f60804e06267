#include "game/pages/equipment/BackpackNavigation.h"

#include <utility>

#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"

namespace Tolvane {

void BackpackNavigation::OpenInventoryPage(InventoryTab fullTab) {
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
    equipment->SetActiveTab(fullTab);
}

void BackpackNavigation::OpenRecyclePage() {
    isRecyclePagePending = true;
    OpenInventoryPage(InventoryTab::Weapons);
}

void BackpackNavigation::ShowRecyclePage() {
    UIController::ShowPage<UIRecycle>();
    UIController::HidePage<UIInventoryMain>();
}

void BackpackNavigation::TryShowRecyclePageIfPending() {
    if (std::exchange(isRecyclePagePending, false)) ShowRecyclePage();
}

}
