/*
 * Keeps the workshop's experience, the level that follows from it, and the badges of recipes
 * unlocked today. AddExperience raises the total and RefreshLevel derives the level; when the
 * level rises, the recipes in between get badges. Badges share a single day, and Get drops them
 * once that day is over. Each change asks SaveController for a save.
 */
#include "game/rules/workshop/WorkShopSave.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/services/SaveController.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

namespace {

std::string GetCurrentDayKey() { return std::to_string(Clock::LocalDay()); }

}

WorkShopSave& WorkShopSave::Get() {
    WorkShopSave& save = SaveController::GetSaveObject<WorkShopSave>("WorkShop");
    save.EnsureNewRecipeBadgeState();
    return save;
}

int WorkShopSave::GetRecipeKey(WorkshopMakeType makeType, int configRowId) {
    // Type and row share one number: type value 2 and row 15 give 2000015. Keys stay distinct
    // while row ids are between 0 and 999999. They are stored in the save, so another factor would
    // no longer match the old ones.
    return static_cast<int>(makeType) * 1'000'000 + configRowId;
}

bool WorkShopSave::IsNewRecipeBadgeActive(WorkshopMakeType makeType, int configRowId) const {
    return std::ranges::find(ActiveNewRecipeIds, GetRecipeKey(makeType, configRowId)) != ActiveNewRecipeIds.end();
}

bool WorkShopSave::HasShownNewRecipe(WorkshopMakeType makeType, int configRowId) const {
    return std::ranges::find(ShownNewRecipeIds, GetRecipeKey(makeType, configRowId)) != ShownNewRecipeIds.end();
}

void WorkShopSave::MarkNewRecipeShown(WorkshopMakeType makeType, int configRowId) {
    // Keeps each key in the list once. The active badge isn't removed here; the two lists are
    // independent.
    if (HasShownNewRecipe(makeType, configRowId)) return;
    ShownNewRecipeIds.push_back(GetRecipeKey(makeType, configRowId));
    SaveController::MarkAsSaveIsRequired();
}

void WorkShopSave::EnsureNewRecipeBadgeState() {
    // The stored day means nothing while the list is empty, so it isn't compared then.
    if (ActiveNewRecipeIds.empty() || ActiveNewRecipeDay == GetCurrentDayKey()) return;
    ActiveNewRecipeIds.clear();
    SaveController::MarkAsSaveIsRequired();
}

void WorkShopSave::AddExperience(int amount) {
    if (amount <= 0) return;
    // Brings Level up to date with the stored experience first; otherwise a level that was merely
    // out of date would be reported below as gained by this amount.
    RefreshLevel();
    int before = Level;
    // Added in 64 bits, so the sum can't overflow before it is clamped.
    TotalExperience = Numbers::Clamp(std::int64_t{TotalExperience} + amount);
    SaveController::MarkAsSaveIsRequired();
    RefreshLevel();
    if (Level != before) HalvaneTrack::RoleBuild(1, Level, before);
}

void WorkShopSave::RefreshLevel() {
    int experience = std::max(TotalExperience, 0);
    int level = WorkShopLevelUpTable::ResolveLevelFromTotalExperience(experience);
    // A negative total counts as 0 and fails this test, so it is also corrected in the save.
    if (experience == TotalExperience && level == Level) return;
    // Needs the old Level, so it must come before the assignment.
    RegisterNewlyUnlockedRecipes(Level, level);
    Level = level;
    TotalExperience = experience;
    SaveController::MarkAsSaveIsRequired();
}

void WorkShopSave::RegisterNewlyUnlockedRecipes(int oldLevel, int newLevel) {
    // Old badges must go before new ones are added: AddActiveNewRecipe sets the day for the whole
    // list, and yesterday's badges would otherwise live on as today's.
    EnsureNewRecipeBadgeState();
    // The old level is excluded and the new one included: going from 2 to 4 adds recipes unlocked
    // at 3 and 4. When the level falls, no recipe fits.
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
