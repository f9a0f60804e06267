/*
 * Answers whether a feature is open by asking FunctionUnlockModel, and turns a refusal into a
 * floating tip.
 */
#include "game/interface/framework/FunctionUnlockGate.h"

#include "game/interface/framework/FloatTips.h"
#include "game/rules/progression/ConditionCheckRegistry.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/FunctionUnlockTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

bool FunctionUnlockGate::IsUnlocked(FunctionUnlockFeature feature) {
    return FunctionUnlockModel::IsFeatureUnlocked(feature);
}

bool FunctionUnlockGate::TryAccess(FunctionUnlockFeature feature) {
    // None passes here without asking the model; IsUnlocked itself makes no such exception.
    if (feature == FunctionUnlockFeature::None || IsUnlocked(feature)) return true;
    ShowLockTip(feature);
    return false;
}

void FunctionUnlockGate::ShowLockTip(FunctionUnlockFeature feature) {
    const FunctionUnlockTableRow* row = FunctionUnlockTable::Get(static_cast<int>(feature));
    std::string message;
    // The condition is evaluated only for its message. Without a row, a condition or a message,
    // the tip falls back to the "coming soon" text.
    if (row && !row->TargetTypeParam.empty()) message = ConditionCheckRegistry::Evaluate(row->TargetTypeParam).message;
    FloatTips::Show(message.empty() ? LanguageTable::Get("ui_Coming_soon", "敬请期待") : message);
}

}
