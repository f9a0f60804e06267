/*
 * Decides whether a feature may be entered and tells the player when it may not. TryAccess asks
 * the unlock model through IsUnlocked, and a refusal goes on to ShowLockTip.
 */
#include "game/inventory/FunctionUnlockGate.h"

#include "game/inventory/ConditionCheckRegistry.h"
#include "game/inventory/FunctionUnlockModel.h"
#include "game/tables/FunctionUnlockTable.h"
#include "game/tables/LanguageTable.h"
#include "game/ui/framework/FloatTips.h"

namespace Tolvane {

bool FunctionUnlockGate::IsUnlocked(FunctionUnlockFeature feature) {
    return FunctionUnlockModel::IsFeatureUnlocked(feature);
}

bool FunctionUnlockGate::TryAccess(FunctionUnlockFeature feature) {
    // None stands for no requirement and passes without asking the model.
    if (feature == FunctionUnlockFeature::None || IsUnlocked(feature)) return true;
    ShowLockTip(feature);
    return false;
}

void FunctionUnlockGate::ShowLockTip(FunctionUnlockFeature feature) {
    const FunctionUnlockTableRow* row = FunctionUnlockTable::Get(static_cast<int>(feature));
    std::string message;
    if (row && !row->TargetTypeParam.empty()) message = ConditionCheckRegistry::Evaluate(row->TargetTypeParam).message;
    // Reached with an empty message when there is no row, no condition or no text from the
    // condition; the general tip is shown then.
    FloatTips::Show(message.empty() ? LanguageTable::Get("ui_Coming_soon", "敬请期待") : message);
}

}
