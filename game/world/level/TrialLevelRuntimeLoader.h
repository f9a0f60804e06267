#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/rules/campaign/LevelsDatabase.h"
#include "game/rules/tables/TrialLevelTable.h"

namespace Tolvane {

// Makes a level of one room out of a floor of the trial tower.
class TrialLevelRuntimeLoader {
public:
    // Empty when something is missing; then the message says what.
    static std::shared_ptr<LevelData> TryBuildLevelData(const TrialLevelTableRow* row,
                                                        const LevelsDatabase* levelsDatabase,
                                                        std::string& errorMessage);
    // The name of a resource out of a path as tables have it.
    static std::string ToResourcesSubPath(std::string_view authoringPath);
};

}
