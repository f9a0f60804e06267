#pragma once

#include <memory>
#include <string_view>

#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/workshop/WorkshopBench.h"
#include "game/services/platform/EventAction.h"

namespace Tolvane {

struct WorkshopObstacle {
    std::string_view TextId = {};  // empty: nothing stands in the way
    int MissingItemId = 0;         // of the price; the text names it
    bool operator==(const WorkshopObstacle&) const = default;
};

// What was made, by item id: new single pieces as they lie in the inventory, for everything else what came on its pile.
struct WorkshopYield {
    std::vector<ItemData*> Items;
    std::vector<std::unique_ptr<ItemData>> Piles;  // owned here
};

// Makes things of what lies on the bench:
//
//     if (WorkshopCraft::FindObstacle(model, recipe, bench).TextId.empty())
//         Show(WorkshopCraft::Settle(model, recipe, bench).Items);
class WorkshopCraft {
public:
    // Everything is tested before anything is taken: materials and price together, each single piece by itself.
    static WorkshopObstacle FindObstacle(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                         const WorkshopBench& bench);
    // The first item of the price that the player has not enough of besides what lies on the bench; 0 for none.
    static int FindShortMoney(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                              const WorkshopBench& bench, int batches);
    // More gear comes out than goes in. Only then a place in the backpack is needed.
    static bool AddsGear(const WorkShopFunctionRow& recipe, const WorkshopBench& bench);

    // Takes materials and price, gives the results and the workshop its experience: all within one frame, so no save
    // ever holds half of it.
    static WorkshopYield Settle(InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                const WorkshopBench& bench);

    static EventAction GetWorkshopEventAction(WorkshopMakeType makeType);
};

}
