#pragma once

#include "game/platform/EventAction.h"

namespace Tolvane {

// Tells the statistics how a level is played.
class RolePuzzleTrackRuntime {
public:
    static void BeginLevel() {}
    static void ReportDiamondRevive() {}
    static void ReportAdRevive() {}
    static void AddAction(EventAction /*action*/) {}
};

}
