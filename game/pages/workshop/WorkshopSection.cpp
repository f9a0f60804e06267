/*
 * Puts the title of a make type above its recipes and fills one row for each, in the order given.
 */
#include "game/pages/workshop/WorkshopSection.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/workshop/WorkshopMainItemView.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(WorkshopSection)

void WorkshopSection::Show(WorkshopMakeType makeType, const std::vector<const WorkShopFunctionRow*>& recipes,
                           int workshopLevel) {
    title->SetText(LanguageTable::Get(WorkshopRecipes::ActionTextId(makeType)));
    // Provides as many rows as there are recipes, which the loop below relies on when it takes
    // them by index.
    RepeatedChild::Show(*rows, static_cast<int>(recipes.size()));
    for (int i = 0; const WorkShopFunctionRow* recipe : recipes)
        rows->Child(i++).GetComponent<WorkshopMainItemView>()->SetData(*recipe, workshopLevel);
}

}
