#pragma once

#include "engine/core/Event.h"
#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

using namespace Engine;

// The ways between the equipment page and the places where things are taken apart. Two of them lead out of a full
// backpack, from wherever the player was asked; on the page of a won run they settle it first, as its own buttons do.
class BackpackNavigation {
public:
    static void OpenInventoryPage(InventoryTab fullTab);  // where room is sold
    static void OpenRecyclePage();
    static void ShowRecyclePage();    // in place of the equipment page
    static void ShowTakeApartPage();  // the same for gear
    // Whoever has been there, or in the workshop, finds the tab that he left.
    static void LeaveInventoryPage();
    static void ReturnToInventoryPage();
    // Whoever shows the equipment page goes on from there, once.
    static void GoOnIfPending();

    static inline Event<> LobbyWanted;  // who was asked is still on the page of his run

private:
    static void LeadToInventoryPage(InventoryTab tab);
    static inline bool isExpansionPending = false, isRecyclePagePending = false;
    static inline InventoryTab tabToReturnTo = InventoryTab::Weapons;
};

}
