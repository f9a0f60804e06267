#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

// Marks the gear tab while a better piece than the worn one waits there.
class BetterGearRedDotSync {
public:
    // From then on the mark follows what the player owns and wears.
    static void EnsureSubscribed(InventoryFlowModel& model);
    static void Refresh(const InventoryFlowModel& model);

private:
    static bool IsBetterThanWorn(const ItemData& piece);
    static inline bool isSubscribed = false;
};

}
