#pragma once

#include <functional>

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

// Asked before anything puts new weapons or gear into the backpack.
class InventoryCapacityGuard {
public:
    static bool HasEmptySlot(InventoryTab tab);
    // Without a free place they answer no, and the player is shown the two ways out.
    static bool CheckWeaponsTabOrPrompt() { return CheckOrPrompt(InventoryTab::Weapons); }
    static bool CheckEquipmentTabOrPrompt() { return CheckOrPrompt(InventoryTab::Equipment); }
    // The question alone. A caller may lead somewhere else, on either side.
    static void ShowBackpackFullPrompt(InventoryTab tab, std::function<void()> onConfirm = {},
                                       std::function<void()> onCancel = {});

    // Where the ways out lead. The pages of the backpack say so when they exist.
    static inline std::function<void(InventoryTab fullTab)> OpenInventoryPage;
    static inline std::function<void()> OpenRecyclePage;
    // Gear can't be recycled; the workshop takes it apart.
    static inline std::function<void()> OpenTakeApartPage;

private:
    static bool CheckOrPrompt(InventoryTab tab);
};

}
