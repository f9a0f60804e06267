#pragma once

#include <string_view>

#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/LevelsDatabase.h"

namespace Tolvane {

using namespace Engine;

// Where the player stands in the campaign. Worlds of six and more levels are cycles of six, played as many rounds as
// the world says.
class CampaignPosition {
public:
    static constexpr int MainCampaignLevelsPerCycle = 6;
    static constexpr int MainCampaignCycleClearLevelIndex = 5;

    static Tolvane::LevelsDatabase* LevelsDatabase() { return levelsDatabase.Get(); }
    // Rounds through the present world that are done, with those of earlier times through the whole campaign.
    static int RoundsThroughWorld();
    static void IncreaseLevelInSave();
    static void DecreaseLevelInSaveDev();
    static void LogLevelSaveProgress(std::string_view operation);
    static int ResolveCurrentLevelStatsId();  // 0 in the tower

protected:
    static LevelSave& Save();

    static inline Ref<Tolvane::LevelsDatabase> levelsDatabase;

private:
    static void MoveToNextWorld(LevelSave& save);
    static void Tell(std::string_view operation);
};

}
