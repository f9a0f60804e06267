#include "game/pages/workshop/WorkshopMainItemView.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "game/rules/workshop/WorkshopMaterials.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopMainItemView)

namespace {

const Color EnoughColor = Color::Hex("#6B4E66"), ShortColor = Color::Hex("#D9203A");

// Something of the kind, for recipes that take any.
int ExampleOf(const WorkShopFunctionRow& recipe) {
    for (const ItemTableRow* row : ItemTable::EnumerateRows())
        if (row->BigType == recipe.BigType && (recipe.Quality == 0 || row->Quality == recipe.Quality))
            return row->ItemId;
    return 0;
}

struct Need {
    int itemId;
    std::string count;
    bool isEnough;

    static Need OwnedOf(int itemId, int owned, int needed) {
        return {itemId, LocalizedNumberFormatter::Format(owned) + "/" + LocalizedNumberFormatter::Format(needed),
                owned >= needed};
    }
};

std::vector<Need> NeedsOf(const WorkShopFunctionRow& recipe) {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    std::vector<Need> needs;
    if (recipe.NeedType == 1)
        for (const WorkshopNeedStack& need : recipe.NeedItems)
            needs.push_back(Need::OwnedOf(need.ItemId, model.GetItemCount(need.ItemId), std::max(need.Count, 1)));
    if (recipe.NeedType == 2) {
        int owned = 0;
        for (const WorkshopPackRow& row : WorkshopMaterials::List(model, recipe, {}))
            if (row.BlockedTextId.empty()) owned += row.Count;
        needs.push_back(Need::OwnedOf(ExampleOf(recipe), owned, WorkshopBench::GetCraftRequiredTotalUnitCount(recipe)));
    }
    for (const WorkshopNeedStack& cost : recipe.NeedMoney) {
        int count = std::max(cost.Count, 1);
        needs.push_back(
            {cost.ItemId, LocalizedNumberFormatter::Format(count), model.GetItemCount(cost.ItemId) >= count});
    }
    return needs;
}

}

void WorkshopMainItemView::OnCreated() { makeButton->Clicked.Add(this, &WorkshopMainItemView::OnMakeButtonClicked); }

void WorkshopMainItemView::SetData(const WorkShopFunctionRow& shownRecipe, int workshopLevel) {
    recipe = &shownRecipe;
    WorkshopNeedStack product = WorkshopRecipes::ShownProduct(*recipe);
    ItemData shown(product.ItemId);
    card->Refresh(&shown);
    card->SetCountText(product.Count > 0 ? LocalizedNumberFormatter::Format(product.Count) : "");
    bool isRandom = recipe->IsRandomDrop == 1;
    rangeIcon->SetActive(isRandom);
    if (isRandom) card->SetCaption("");  // only an example, as on the recipe's own page
    nameText->SetText(LanguageTable::Get(recipe->Name));
    makeText->SetText(LanguageTable::Get(WorkshopRecipes::ActionTextId(recipe->MakeType)));

    bool isLocked = workshopLevel < recipe->UnlockLevel;
    ground->SetIndex(isLocked);
    lockRoot->SetActive(isLocked);
    unlockText->SetText(LanguageTable::Format("WorkRoomUnlockConditionsFmt", recipe->UnlockLevel));
    makeButton->Object().SetActive(!isLocked);
    needs->SetActive(!isLocked);
    ShowNeeds();
    newRoot->SetActive(!isLocked && recipe->UnlockLevel > 0 &&
                       WorkShopSave::Get().IsNewRecipeBadgeActive(recipe->MakeType, recipe->Id));
    if (recipe->MakeType == WorkshopMakeType::Craft)
        redDot->InitRedDotPath(RedDotPath::WithNumber(RedDotPath::Workshop, recipe->Id));
    else redDot->ClearRedDotPath();
}

void WorkshopMainItemView::ShowNeeds() {
    std::vector<Need> shown = NeedsOf(*recipe);
    RepeatedChild::Show(*needs, static_cast<int>(shown.size()));
    for (int i = 0; const Need& need : shown) {
        SceneObject& cell = needs->Child(i++);
        const ItemTableRow* row = ItemTable::Get(need.itemId);
        cell.GetComponentInChildren<Image>(Include::Inactive)
            ->SetSprite(row ? Resources::Load<Sprite>(row->Icon) : nullptr);
        auto& count = *cell.GetComponentInChildren<Label>(Include::Inactive);
        count.SetText(need.count);
        count.SetColor(need.isEnough ? EnoughColor : ShortColor);
    }
}

void WorkshopMainItemView::OnMakeButtonClicked() {
    if (recipe) UIWorkshop::OpenForRecipe(recipe->MakeType, recipe->Id);
}

}
