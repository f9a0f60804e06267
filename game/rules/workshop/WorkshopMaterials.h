#pragma once

#include <string_view>

#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/workshop/WorkshopBench.h"

namespace Tolvane {

// Something in the inventory that a recipe can use, without what lies on the bench already.
struct WorkshopPackRow {
    int ItemId = 0;
    int Count = 0;
    std::int64_t InstanceId = 0;  // of a single piece
    int NeedType1LineIndex = -1;
    std::string_view BlockedTextId = {};  // why this piece of gear can't be used: it is locked, or worn
    bool operator==(const WorkshopPackRow&) const = default;
};

// What happens when the player presses a material: so many units go on the bench, or he is asked how many.
struct WorkshopPress {
    int Commits = 0;
    int AsksUpTo = 0;
    std::string_view RefusalTextId = {};
    int Missing = 0, MissingItemId = 0;  // so many of that item, when they are why
    bool operator==(const WorkshopPress&) const = default;
};

// What a recipe can be made of, and how much of it the bench takes.
class WorkshopMaterials {
public:
    static std::vector<WorkshopPackRow> List(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                             const WorkshopBench& bench);
    static WorkshopPress Press(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                               const WorkshopBench& bench, const WorkshopPackRow& row);

    // Of what is taken apart, the bench takes no more than makes whole batches with all that the player owns.
    static int GetRemainingCommitBudget(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                        const WorkshopBench& bench, int lineIndex);
    static void Commit(WorkshopBench& bench, const WorkShopFunctionRow& recipe, const WorkshopPackRow& row, int count);
};

}
