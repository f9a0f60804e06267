#include "game/pages/workshop/WorkshopMainItemView.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "game/rules/workshop/WorkshopMaterials.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopMainItemView)

namespace {

std::string Picture(int itemId) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    return row ? fmt::format("<size=150%><sprite name=\"{}\"></size>\u00A0", row->Icon) : "";
}

// Something of the kind, for recipes that take any.
int ExampleOf(const WorkShopFunctionRow& recipe) {
    for (const ItemTableRow* row : ItemTable::EnumerateRows())
        if (row->BigType == recipe.BigType && (recipe.Quality == 0 || row->Quality == recipe.Quality))
            return row->ItemId;
    return 0;
}

std::string Need(int itemId, int owned, int needed) {
    std::string count = LocalizedNumberFormatter::Format(owned) + "/" + LocalizedNumberFormatter::Format(needed);
    return Picture(itemId) + (owned < needed ? "<color=#D9203A>" + count + "</color>" : count);
}

}

void WorkshopMainItemView::OnCreated() { makeButton->Clicked.Add(this, &WorkshopMainItemView::OnMakeButtonClicked); }

void WorkshopMainItemView::SetData(const WorkShopFunctionRow& shownRecipe, int workshopLevel) {
    recipe = &shownRecipe;
    WorkshopNeedStack product = WorkshopRecipes::ShownProduct(*recipe);
    ItemData shown(product.ItemId);
    card->Refresh(&shown);
    card->SetCountText(product.Count > 0 ? LocalizedNumberFormatter::Format(product.Count) : "");
    rangeIcon->SetActive(recipe->IsRandomDrop == 1);
    nameText->SetText(LanguageTable::Get(recipe->Name));

    bool isLocked = workshopLevel < recipe->UnlockLevel;
    ground->SetIndex(isLocked);
    lockRoot->SetActive(isLocked);
    unlockText->SetText(LanguageTable::Format("WorkRoomUnlockConditionsFmt", recipe->UnlockLevel));
    makeButton->Object().SetActive(!isLocked);
    needsText->SetText(isLocked ? "" : DescribeNeeds(*recipe));
    newRoot->SetActive(!isLocked && recipe->UnlockLevel > 0 &&
                       WorkShopSave::Get().IsNewRecipeBadgeActive(recipe->MakeType, recipe->Id));
    if (recipe->MakeType == WorkshopMakeType::Craft)
        redDot->InitRedDotPath(RedDotPath::WithNumber(RedDotPath::Workshop, recipe->Id));
    else redDot->ClearRedDotPath();
}

std::string WorkshopMainItemView::DescribeNeeds(const WorkShopFunctionRow& recipe) {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    std::string text;
    if (recipe.NeedType == 1)
        for (const WorkshopNeedStack& need : recipe.NeedItems)
            text += Need(need.ItemId, model.GetItemCount(need.ItemId), std::max(need.Count, 1)) + "  ";
    if (recipe.NeedType == 2) {
        int owned = 0;
        for (const WorkshopPackRow& row : WorkshopMaterials::List(model, recipe, {}))
            if (row.BlockedTextId.empty()) owned += row.Count;
        text += Need(ExampleOf(recipe), owned, WorkshopBench::GetCraftRequiredTotalUnitCount(recipe)) + "  ";
    }
    for (const WorkshopNeedStack& cost : recipe.NeedMoney)
        text += Picture(cost.ItemId) + LocalizedNumberFormatter::Format(std::max(cost.Count, 1));
    return text;
}

void WorkshopMainItemView::OnMakeButtonClicked() {
    if (recipe) UIWorkshop::OpenForRecipe(recipe->MakeType, recipe->Id);
}

}
