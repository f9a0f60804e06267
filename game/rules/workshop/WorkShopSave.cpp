#include "game/rules/workshop/WorkShopSave.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

std::string GetCurrentDayKey() { return std::to_string(Engine::Clock::LocalDay()); }

}

WorkShopSave& WorkShopSave::Get() {
    WorkShopSave& save = SaveController::GetSaveObject<WorkShopSave>("WorkShop");
    save.EnsureNewRecipeBadgeState();
    return save;
}

int WorkShopSave::GetRecipeKey(WorkshopMakeType makeType, int configRowId) {
    return static_cast<int>(makeType) * 1'000'000 + configRowId;
}

bool WorkShopSave::IsNewRecipeBadgeActive(WorkshopMakeType makeType, int configRowId) const {
    return std::ranges::find(ActiveNewRecipeIds, GetRecipeKey(makeType, configRowId)) != ActiveNewRecipeIds.end();
}

void WorkShopSave::EnsureNewRecipeBadgeState() {
    if (ActiveNewRecipeIds.empty() || ActiveNewRecipeDay == GetCurrentDayKey()) return;
    ActiveNewRecipeIds.clear();
    SaveController::MarkAsSaveIsRequired();
}

void WorkShopSave::RegisterNewlyUnlockedRecipes(int oldLevel, int newLevel) {
    EnsureNewRecipeBadgeState();
    auto addFrom = [&](const auto& rows) {
        for (const WorkShopFunctionRow* row : rows)
            if (oldLevel < row->UnlockLevel && row->UnlockLevel <= newLevel) AddActiveNewRecipe(*row);
    };
    addFrom(WorkShopMakeFunctionTable::EnumerateRows());
    addFrom(WorkShopChangeFunctionTable::EnumerateRows());
}

void WorkShopSave::AddActiveNewRecipe(const WorkShopFunctionRow& recipe) {
    if (recipe.MakeType == WorkshopMakeType::Unknown || recipe.Id <= 0) return;
    if (IsNewRecipeBadgeActive(recipe.MakeType, recipe.Id)) return;
    ActiveNewRecipeIds.push_back(GetRecipeKey(recipe.MakeType, recipe.Id));
    ActiveNewRecipeDay = GetCurrentDayKey();
    SaveController::MarkAsSaveIsRequired();
}

}
