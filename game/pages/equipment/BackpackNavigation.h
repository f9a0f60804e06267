#pragma once

#include "engine/core/Event.h"
#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

using namespace Engine;

// The two ways out of a full backpack, from wherever the player was asked. On the page of a won run they settle it
// first, as its own buttons do.
class BackpackNavigation {
public:
    static void OpenInventoryPage(InventoryTab fullTab);
    static void OpenRecyclePage();
    static void ShowRecyclePage();  // in place of the equipment page
    // Whoever shows the equipment page goes on from there, once.
    static void TryShowRecyclePageIfPending();

    static inline Event<> LobbyWanted;  // who was asked is still on the page of his run

private:
    static inline bool isRecyclePagePending = false;
};

}
