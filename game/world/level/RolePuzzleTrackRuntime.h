#pragma once

#include <string>

#include "game/services/platform/EventAction.h"

namespace Tolvane {

// Tells the statistics how a level is played. One run may report several deaths and revives before it ends.
class RolePuzzleTrackRuntime {
public:
    static void BeginLevel();                   // the level is loaded
    static void AddAction(EventAction action);  // what happened in it, each thing once

    static void ReportDeath();
    static void ReportDiamondRevive();
    static void ReportAdRevive();
    static void ReportSuccess();
    static void ReportEscape();

private:
    static std::string LevelId();
    static std::string Gifts();
    static void Report(const char* result);
};

}
