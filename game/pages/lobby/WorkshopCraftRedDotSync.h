#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/tables/WorkShopFunctionTables.h"

namespace Tolvane {

// Marks each recipe of the workshop that the player has everything for.
class WorkshopCraftRedDotSync {
public:
    // From then on the marks follow what the player owns.
    static void EnsureSubscribed(InventoryFlowModel& model);
    static void Refresh(const InventoryFlowModel& model);

    static bool TryCanCraftOnce(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe, int workshopLevel);

private:
    static bool EvaluateMaterials(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe);
    static bool HasListedMaterials(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe);
    static int CountOfKind(const InventoryFlowModel& model, BigType kind, int quality);
    static inline bool isSubscribed = false;
};

}
