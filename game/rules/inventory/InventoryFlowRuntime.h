#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

// The way to the player's one inventory. It is read from his save at the first use after the save has loaded, and
// written back after every change.
class InventoryFlowRuntime {
public:
    static InventoryFlowModel& Model();
    static void EnsureInitialized() { Model(); }
};

}
