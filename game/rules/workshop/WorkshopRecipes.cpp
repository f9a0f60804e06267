#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

const WorkShopFunctionRow* WorkshopRecipes::Find(WorkshopMakeType makeType, int configRowId) {
    const WorkShopFunctionRow* make = WorkShopMakeFunctionTable::Get(configRowId);
    if (make && make->MakeType == makeType) return make;
    const WorkShopFunctionRow* change = WorkShopChangeFunctionTable::Get(configRowId);
    return change && change->MakeType == makeType ? change : nullptr;
}

std::vector<const WorkShopFunctionRow*> WorkshopRecipes::OfType(WorkshopMakeType makeType) {
    std::vector<const WorkShopFunctionRow*> recipes;
    auto add = [&](const auto& rows) {
        for (const WorkShopFunctionRow* row : rows)
            if (row->MakeType == makeType && ShownProduct(*row).ItemId != 0 && Find(makeType, row->Id) == row)
                recipes.push_back(row);
    };
    add(WorkShopMakeFunctionTable::EnumerateRows());
    add(WorkShopChangeFunctionTable::EnumerateRows());
    return recipes;
}

WorkshopNeedStack WorkshopRecipes::ShownProduct(const WorkShopFunctionRow& recipe) {
    bool isLeftToChance = recipe.ShowItemIcon.ItemId == 0 && !recipe.NeedItems.empty();
    return isLeftToChance ? recipe.NeedItems.front() : recipe.ShowItemIcon;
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
