#include "game/pages/workshop/WorkshopSection.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/workshop/WorkshopMainItemView.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(WorkshopSection)

namespace {

const char* TitleOf(WorkshopMakeType makeType) {
    switch (makeType) {
        case WorkshopMakeType::EquipmentRecombine:
        case WorkshopMakeType::ItemRecombine: return "WorkShopTitle-Recombine";
        case WorkshopMakeType::Decompose: return "WorkShopTitle-Upgrade";
        default: return "WorkShopTitle-Make";
    }
}

}

void WorkshopSection::Show(WorkshopMakeType makeType, const std::vector<const WorkShopFunctionRow*>& recipes,
                           int workshopLevel) {
    title->SetText(LanguageTable::Get(TitleOf(makeType)));
    RepeatedChild::Show(*rows, static_cast<int>(recipes.size()));
    for (int i = 0; const WorkShopFunctionRow* recipe : recipes)
        rows->Child(i++).GetComponent<WorkshopMainItemView>()->SetData(*recipe, workshopLevel);
}

}
