#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

// Marks each quick slot whose weapon can be raised a level now.
class WeaponHudSlotUpgradeRedDotSync {
public:
    // From then on the marks follow what the player owns and carries.
    static void EnsureSubscribed(InventoryFlowModel& model);
    static void Refresh(const InventoryFlowModel& model);

private:
    static bool CanBeUpgraded(const InventoryFlowModel& model, int hudSlot);
    static inline bool isSubscribed = false;
};

}
