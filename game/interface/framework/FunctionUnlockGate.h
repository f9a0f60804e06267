#pragma once

#include "game/rules/progression/FunctionUnlockFeature.h"

namespace Tolvane {

// What a page asks before it opens a feature.
class FunctionUnlockGate {
public:
    static bool IsUnlocked(FunctionUnlockFeature feature);
    // Tells the player why not.
    static bool TryAccess(FunctionUnlockFeature feature);
    static void ShowLockTip(FunctionUnlockFeature feature);
};

}
