/*
 * Looks up workshop recipes in the make and change tables and works out how they are presented. An
 * id alone is ambiguous, so lookups also need the type.
 */
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

const WorkShopFunctionRow* WorkshopRecipes::Find(WorkshopMakeType makeType, int configRowId) {
    const WorkShopFunctionRow* make = WorkShopMakeFunctionTable::Get(configRowId);
    // A row of another type doesn't end the search; the change table is asked next.
    if (make && make->MakeType == makeType) return make;
    const WorkShopFunctionRow* change = WorkShopChangeFunctionTable::Get(configRowId);
    return change && change->MakeType == makeType ? change : nullptr;
}

std::vector<const WorkShopFunctionRow*> WorkshopRecipes::OfType(WorkshopMakeType makeType) {
    std::vector<const WorkShopFunctionRow*> recipes;
    auto add = [&](const auto& rows) {
        // Comparing pointers drops a row that Find would not return, such as a second one with the
        // same type and id, so each listed recipe can be found again by its id.
        for (const WorkShopFunctionRow* row : rows)
            if (row->MakeType == makeType && ShownProduct(*row).ItemId != 0 && Find(makeType, row->Id) == row)
                recipes.push_back(row);
    };
    add(WorkShopMakeFunctionTable::EnumerateRows());
    add(WorkShopChangeFunctionTable::EnumerateRows());
    return recipes;
}

WorkshopNeedStack WorkshopRecipes::ShownProduct(const WorkShopFunctionRow& recipe) {
    bool isExample = recipe.ShowItemIcon.ItemId == 0 && !recipe.NeedItems.empty();
    WorkshopNeedStack product = isExample ? recipe.NeedItems.front() : recipe.ShowItemIcon;
    if (isExample && recipe.IsRandomDrop == 1) product.Count = 0;
    return product;
}

const char* WorkshopRecipes::ActionTextId(WorkshopMakeType makeType) {
    switch (makeType) {
        case WorkshopMakeType::EquipmentRecombine:
        case WorkshopMakeType::ItemRecombine: return "WorkShopTitle-Recombine";
        case WorkshopMakeType::Decompose: return "WorkShopTitle-Upgrade";
        default: return "WorkShopTitle-Make";
    }
}

}
