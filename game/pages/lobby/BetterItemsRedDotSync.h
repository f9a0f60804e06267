#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

// Marks the tabs for weapons and gear while something there would make the hero stronger.
class BetterItemsRedDotSync {
public:
    // From then on the mark follows what the player owns, carries and wears.
    static void EnsureSubscribed(InventoryFlowModel& model);
    static void Refresh(const InventoryFlowModel& model);

private:
    static inline bool isSubscribed = false;
};

}
