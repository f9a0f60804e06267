#pragma once

#include <array>
#include <vector>

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

// Which weapons of the roster suit a level, eight for each.
class SpoilsRecommendedWeaponsConfig : public SettingsAsset {
public:
    static constexpr int Count = 8;
    // Levels that nobody has written down go along the roster, three weapons further each.
    std::array<int, Count> GetRecommendedIndicesForLevel(int levelIndex) const;

private:
    struct LevelRecommendation {
        std::vector<int> RecommendedIndices;
        BOOST_DESCRIBE_CLASS(LevelRecommendation, (), (RecommendedIndices), (), ())
    };
    std::vector<LevelRecommendation> levelRecommendations;
    BOOST_DESCRIBE_CLASS(SpoilsRecommendedWeaponsConfig, (SettingsAsset), (), (), (levelRecommendations))
};

}
