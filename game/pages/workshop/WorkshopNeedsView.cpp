/*
 * Shows what a recipe takes, one cell for each need, and tells whether the player has all of it.
 * NeedsOf first gathers the listed items, then one entry for a whole category, then the cost, and
 * Show draws them in that order. The answer covers only what was gathered: with showsCost off,
 * missing money does not make it false.
 */
#include "game/pages/workshop/WorkshopNeedsView.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/rules/workshop/WorkshopMaterials.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopNeedsView)

namespace {

// Something of the kind, for recipes that take any.
int ExampleOf(const WorkShopFunctionRow& recipe) {
    // The first match in the order of the table is taken. Quality 0 accepts any quality, and 0 is
    // returned when nothing fits.
    for (const ItemTableRow* row : ItemTable::EnumerateRows())
        if (row->BigType == recipe.BigType && (recipe.Quality == 0 || row->Quality == recipe.Quality))
            return row->ItemId;
    return 0;
}

// Text and verdict are settled while gathering, so drawing needs no look at the inventory.
struct Need {
    int itemId;
    std::string count;
    bool isEnough;

    // Owning 3 of 5 gives "3/5" and not enough; owning exactly 5 is enough.
    static Need OwnedOf(int itemId, int owned, int needed) {
        return {itemId, LocalizedNumberFormatter::Format(owned) + "/" + LocalizedNumberFormatter::Format(needed),
                owned >= needed};
    }
};

std::vector<Need> NeedsOf(const WorkShopFunctionRow& recipe, bool withCost) {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    std::vector<Need> needs;
    if (recipe.TakesListedItems())
        for (const WorkshopNeedStack& need : recipe.NeedItems)
            needs.push_back(Need::OwnedOf(need.ItemId, model.GetItemCount(need.ItemId), std::max(need.Count, 1)));
    // Not an alternative to the listed items: a recipe that takes both gets both kinds of entries.
    if (recipe.TakesCategory()) {
        int owned = 0;
        // Listed against an empty bench, so nothing counts as already put down. Blocked rows are
        // left out: rows of 4 and 2 and a blocked one of 3 make 6.
        for (const WorkshopPackRow& row : WorkshopMaterials::List(model, recipe, {}))
            if (row.BlockedTextId.empty()) owned += row.Count;
        needs.push_back(Need::OwnedOf(ExampleOf(recipe), owned, WorkshopBench::GetCraftRequiredTotalUnitCount(recipe)));
    }
    if (!withCost) return needs;
    // A cost shows its price alone, not what is owned; being short of it shows only in the colour.
    for (const WorkshopNeedStack& cost : recipe.NeedMoney) {
        int count = std::max(cost.Count, 1);
        needs.push_back(
            {cost.ItemId, LocalizedNumberFormatter::Format(count), model.GetItemCount(cost.ItemId) >= count});
    }
    return needs;
}

}

bool WorkshopNeedsView::Show(const WorkShopFunctionRow& recipe) {
    std::vector<Need> needs = NeedsOf(recipe, showsCost);
    // Has to come before the loop, which takes one child for each need.
    RepeatedChild::Show(Object(), static_cast<int>(needs.size()));
    for (int i = 0; const Need& need : needs) {
        SceneObject& cell = Object().Child(i++);
        const ItemTableRow* row = ItemTable::Get(need.itemId);
        // An item without a table row gets no picture, but still its count.
        cell.FindChild("Icon")->GetComponent<Image>()->SetSprite(row ? Resources::Load<Sprite>(row->Icon) : nullptr);
        auto& count = *cell.FindChild("Text")->GetComponent<Label>();
        count.SetText(need.count);
        count.SetColor(need.isEnough ? enoughColor : shortColor);
        // "Name" may be missing from the template; "Icon" and "Text" may not.
        if (const SceneObject* name = cell.FindChild("Name"))
            name->GetComponent<Label>()->SetText(ItemTable::GetLocalizedNameByItemId(need.itemId));
    }
    // A recipe without any needs counts as met.
    return std::ranges::all_of(needs, &Need::isEnough);
}

}
