#pragma once

#include "game/rules/tables/WorkShopFunctionTables.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

// How far the workshop has come, and which recipes are new today. Record "WorkShop".
struct WorkShopSave : ISaveObject {
    int Level = 1;
    int TotalExperience = 0;
    std::vector<int> ShownNewRecipeIds;  // the player has looked at them
    std::vector<int> ActiveNewRecipeIds;
    std::string ActiveNewRecipeDay;  // "20261222": the badges are gone on the next day
    BOOST_DESCRIBE_CLASS(WorkShopSave, (),
                         (Level, TotalExperience, ShownNewRecipeIds, ActiveNewRecipeIds, ActiveNewRecipeDay), (), ())

    static WorkShopSave& Get();
    static int GetRecipeKey(WorkshopMakeType makeType, int configRowId);
    bool IsNewRecipeBadgeActive(WorkshopMakeType makeType, int configRowId) const;
    bool HasShownNewRecipe(WorkshopMakeType makeType, int configRowId) const;
    void MarkNewRecipeShown(WorkshopMakeType makeType, int configRowId);
    void AddExperience(int amount);
    // The level follows from the experience, and may have been written by other rules.
    void RefreshLevel();
    // After the workshop has grown.
    void RegisterNewlyUnlockedRecipes(int oldLevel, int newLevel);

private:
    void EnsureNewRecipeBadgeState();
    void AddActiveNewRecipe(const WorkShopFunctionRow& recipe);
};

}
