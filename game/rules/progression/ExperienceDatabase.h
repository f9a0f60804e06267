#pragma once

#include <vector>

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

struct ExperienceLevelData {
    int experienceRequired = 0;  // all in all, to reach this level
    BOOST_DESCRIBE_CLASS(ExperienceLevelData, (), (experienceRequired), (), ())
};

// The player's levels, from 1.
class ExperienceDatabase : public SettingsAsset {
public:
    int LevelCount() const { return static_cast<int>(experienceData.size()); }
    // Levels beyond the ends are like the first and the last.
    int ExperienceRequired(int level) const;

private:
    std::vector<ExperienceLevelData> experienceData;
    BOOST_DESCRIBE_CLASS(ExperienceDatabase, (SettingsAsset), (), (), (experienceData))
};

}
