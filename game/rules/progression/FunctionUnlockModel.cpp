/*
 * Keeps the ids of opened features in the record "FunctionUnlock" and adds one when the condition
 * in its table row holds. Conditions are tried at the start, when the level rises and when someone
 * asks for a feature that is still closed. No method here takes an id out again, which is what
 * keeps a feature open.
 */
#include "game/rules/progression/FunctionUnlockModel.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "game/rules/progression/ConditionCheckRegistry.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/FunctionUnlockTable.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct FunctionUnlockSave : ISaveObject {
    std::vector<int> UnlockedIds;
    BOOST_DESCRIBE_CLASS(FunctionUnlockSave, (), (UnlockedIds), (), ())
};

std::vector<int>& UnlockedIds() {
    return SaveController::GetSaveObject<FunctionUnlockSave>("FunctionUnlock").UnlockedIds;
}
bool IsStored(int featureId) { return std::ranges::find(UnlockedIds(), featureId) != UnlockedIds().end(); }

// Callers check IsStored first, otherwise the id would be stored twice and announced again. A row
// without a condition opens at once.
bool TryUnlock(const FunctionUnlockTableRow& row) {
    bool isOpen =
        Utf8::Trim(row.TargetTypeParam).empty() || ConditionCheckRegistry::Evaluate(row.TargetTypeParam).isSatisfied;
    if (!isOpen) return false;
    // Stored before the event, so a listener that asks for this feature finds it open and doesn't
    // unlock it again.
    UnlockedIds().push_back(row.ID);
    SaveController::MarkAsSaveIsRequired();
    FunctionUnlockModel::OnFeatureUnlocked.Raise(static_cast<FunctionUnlockFeature>(row.ID));
    return true;
}

}

void FunctionUnlockModel::EnsureInitialized() {
    ExperienceController::LevelIncreased.AddOnce(&RefreshAllPendingUnlocks);
    RefreshAllPendingUnlocks();
}

// Asking may itself open the feature, with a change to the record and an event. An id that is
// neither stored nor in the table is closed.
bool FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature feature) {
    int featureId = static_cast<int>(feature);
    if (IsStored(featureId)) return true;
    const FunctionUnlockTableRow* row = FunctionUnlockTable::Get(featureId);
    return row && TryUnlock(*row);
}

void FunctionUnlockModel::RefreshAllPendingUnlocks() {
    for (const FunctionUnlockTableRow* row : FunctionUnlockTable::EnumerateRows())
        if (!IsStored(row->ID)) TryUnlock(*row);
}

}
