#pragma once

#include <vector>

#include "game/rules/tables/WorkShopFunctionTables.h"

namespace Tolvane {

// The recipes of both tables. One id may stand in both, for two recipes of different types.
class WorkshopRecipes {
public:
    // Empty when there is none.
    static const WorkShopFunctionRow* Find(WorkshopMakeType makeType, int configRowId);
    static std::vector<const WorkShopFunctionRow*> OfType(WorkshopMakeType makeType);

    // What its card shows. Recipes without a picture of their own show the first of NeedItems, without a number
    // where chance decides how much there will be; item 0 for nothing.
    static WorkshopNeedStack ShownProduct(const WorkShopFunctionRow& recipe);

    // What is done with the materials, as titles and buttons say it.
    static const char* ActionTextId(WorkshopMakeType makeType);

    static bool IsGear(BigType type) { return type == BigType::Weapon || type == BigType::Equipment; }
    static bool IsPartUpgrade(const WorkShopFunctionRow& recipe) {
        return recipe.MakeType == WorkshopMakeType::Upgrade && recipe.BigType == BigType::Part;
    }
};

}
