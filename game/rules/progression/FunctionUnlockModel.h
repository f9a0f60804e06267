#pragma once

#include "engine/core/Event.h"
#include "game/rules/progression/FunctionUnlockFeature.h"

namespace Tolvane {

using namespace Engine;

// Knows which features are open. What has opened once stays open, whatever becomes of its condition.
class FunctionUnlockModel {
public:
    static void EnsureInitialized();
    static bool IsFeatureUnlocked(FunctionUnlockFeature feature);
    // Opens whatever may be opened now. Happens by itself whenever the player's level grows.
    static void RefreshAllPendingUnlocks();

    static inline Event<FunctionUnlockFeature> OnFeatureUnlocked;
};

}
