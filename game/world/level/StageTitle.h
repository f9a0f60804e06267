#pragma once

#include <string>

namespace Tolvane {

struct TrialLevelTableRow;

// What a stage is called, wherever a page names it: "Stage 2-4", or the name of a floor of the tower.
class StageTitle {
public:
    static std::string OfRun();  // the one being played
    // With the room that was reached, where there are several: "Stage 2-4 · Room 3".
    static std::string OfRunAndRoom();
    static std::string OfLevel(int worldIndex, int levelIndex);
    static std::string OfFloor(const TrialLevelTableRow& floor);  // empty for one without a name
};

}
