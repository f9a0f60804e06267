/*
 * Picks eight roster positions to recommend for a level, from its written list or, for a level
 * without one, as a run of neighbouring positions.
 */
#include "game/rules/weapons/SpoilsRecommendedWeaponsConfig.h"

#include <algorithm>
#include <numeric>

namespace Tolvane {

ENGINE_SETTINGS(SpoilsRecommendedWeaponsConfig)

std::array<int, SpoilsRecommendedWeaponsConfig::Count> SpoilsRecommendedWeaponsConfig::GetRecommendedIndicesForLevel(
    int levelIndex) const {
    std::array<int, Count> indices{};
    if (levelIndex >= 0 && levelIndex < static_cast<int>(levelRecommendations.size())) {
        const std::vector<int>& authored =
            levelRecommendations[static_cast<std::size_t>(levelIndex)].RecommendedIndices;
        // A shorter list leaves the remaining places at 0; a longer one is cut.
        std::copy_n(authored.begin(), std::min(authored.size(), indices.size()), indices.begin());
    } else {
        // Level index 4 gives 12 to 19; negative ones count as 0.
        std::iota(indices.begin(), indices.end(), 3 * std::max(levelIndex, 0));
    }
    return indices;
}

}
