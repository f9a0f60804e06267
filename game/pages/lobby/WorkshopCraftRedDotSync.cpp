#include "game/pages/lobby/WorkshopCraftRedDotSync.h"

#include <algorithm>
#include <utility>

#include "game/interface/framework/RedDotManager.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/rules/workshop/WorkShopSave.h"

namespace Tolvane {

namespace {

void RefreshAll() { WorkshopCraftRedDotSync::Refresh(InventoryFlowRuntime::Model()); }

bool HasAll(const InventoryFlowModel& model, const std::vector<WorkshopNeedStack>& stacks) {
    return std::ranges::all_of(stacks, [&](const WorkshopNeedStack& stack) {
        return stack.ItemId <= 0 || model.GetItemCount(stack.ItemId) >= std::max(stack.Count, 1);
    });
}

}

void WorkshopCraftRedDotSync::EnsureSubscribed(InventoryFlowModel& model) {
    if (!std::exchange(isSubscribed, true)) model.ItemsChanged.Add(&RefreshAll);
}

void WorkshopCraftRedDotSync::Refresh(const InventoryFlowModel& model) {
    int level = WorkShopLevelUpTable::ResolveLevelFromTotalExperience(WorkShopSave::Get().TotalExperience);
    for (const auto* recipe : WorkShopMakeFunctionTable::EnumerateRows())
        if (recipe->MakeType == WorkshopMakeType::Craft)
            RedDotManager::SetRedDotCount(RedDotPath::WithNumber(RedDotPath::Workshop, recipe->Id),
                                          TryCanCraftOnce(model, *recipe, level));
}

bool WorkshopCraftRedDotSync::TryCanCraftOnce(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                              int workshopLevel) {
    return workshopLevel >= recipe.UnlockLevel && EvaluateMaterials(model, recipe) && HasAll(model, recipe.NeedMoney);
}

bool WorkshopCraftRedDotSync::EvaluateMaterials(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe) {
    if (recipe.TakesListedItems()) return HasListedMaterials(model, recipe);
    if (!recipe.TakesCategory()) return true;
    bool isMadeOfOnePiece = recipe.BigType == BigType::Equipment || recipe.BigType == BigType::Weapon;
    int required = isMadeOfOnePiece ? 1 : std::max(recipe.TypeItemNumbers, 1);
    return CountOfKind(model, recipe.BigType, recipe.Quality) >= required;
}

bool WorkshopCraftRedDotSync::HasListedMaterials(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe) {
    bool haveQuality = std::ranges::all_of(recipe.NeedItems, [&](const WorkshopNeedStack& need) {
        if (need.ItemId <= 0 || recipe.Quality == 0) return true;
        const ItemTableRow* row = ItemTable::Get(need.ItemId);
        return row && row->Quality == recipe.Quality;
    });
    return haveQuality && HasAll(model, recipe.NeedItems);
}

int WorkshopCraftRedDotSync::CountOfKind(const InventoryFlowModel& model, BigType kind, int quality) {
    int count = 0;
    for (const auto& [key, item] : model.ItemMap()) {
        const ItemTableRow* row = ItemTable::Get(item->ItemId);
        if (row && row->BigType == kind && (quality == 0 || row->Quality == quality)) count += std::max(item->Count, 0);
    }
    return count;
}

}
