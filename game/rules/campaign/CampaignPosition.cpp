/*
 * Moves the player's place in the campaign, which LevelSave holds as world, level and round. Going
 * forward passes through the levels, then the rounds of a world, then on to the next world; the
 * Dev method goes back. Both end in Tell, which logs the new place and copies it to the level
 * state, if there is one. WorldIndex is not wrapped at the number of worlds, so dividing by that
 * number tells how often all of them were passed.
 */
#include "game/rules/campaign/CampaignPosition.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/services/GameMVCContext.h"

namespace Tolvane {

using namespace Engine;

LevelSave& CampaignPosition::Save() { return LevelSave::Get(); }

// Adds the rounds of earlier passes to those of this one. With 3 worlds, WorldIndex 7, a LoopCount
// of 2 and a segment index of 1, there were 7 / 3 = 2 full passes, so 1 + 2 * 2 = 5.
int CampaignPosition::RoundsThroughWorld() {
    const LevelSave& save = Save();
    int rounds = std::max(save.DropPoolChallengeSegmentIndex, 0);
    const WorldData* world = levelsDatabase ? levelsDatabase->GetWorld(save.WorldIndex) : nullptr;
    if (!world) return rounds;
    int timesPlayedThrough = std::max(save.WorldIndex, 0) / levelsDatabase->GetWorldsAmount();
    return rounds + timesPlayedThrough * std::max(world->LoopCount(), 1);
}

// Needs levelsDatabase, which the caller has checked.
void CampaignPosition::MoveToNextWorld(LevelSave& save) {
    ++save.WorldIndex;
    save.LevelIndex = save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = 0;
    // True only when a pass over all worlds is complete: with 3 worlds, going from 2 to 3 sets it,
    // and going from 0 to 1 clears it.
    save.PendingNewRoundNews = save.WorldIndex % levelsDatabase->GetWorldsAmount() == 0;
}

void CampaignPosition::IncreaseLevelInSave() {
    LevelSave& save = Save();
    const WorldData* world = levelsDatabase ? levelsDatabase->GetWorld(save.WorldIndex) : nullptr;
    if (!world) return;
    // A world with fewer levels than a cycle is played once, whatever its LoopCount says.
    bool isCycle = static_cast<int>(world->Levels().size()) >= MainCampaignLevelsPerCycle;
    int nextRound = save.MainCampaignLoopCount + 1;
    // In a cycle the round ends at this fixed level, even if the world has more.
    if (isCycle && save.LevelIndex == MainCampaignCycleClearLevelIndex) {
        // Rounds count from 0: with a LoopCount of 3, rounds 0, 1 and 2 are played, and clearing
        // round 2 leads to the next world.
        if (nextRound < world->LoopCount()) {
            save.LevelIndex = 0;
            // The two counters are kept equal here, as in setRound below.
            save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = nextRound;
            save.PendingNewRoundNews = true;
        } else MoveToNextWorld(save);
    } else if (levelsDatabase->DoesNextLevelExist(save.WorldIndex, save.LevelIndex)) ++save.LevelIndex;
    else MoveToNextWorld(save);
    Tell("IncreaseLevelInSave");
}

void CampaignPosition::DecreaseLevelInSaveDev() {
    LevelSave& save = Save();
    if (!levelsDatabase) return;
    auto levelsOf = [](int worldIndex) {
        const WorldData* world = levelsDatabase->GetWorld(worldIndex);
        return world ? static_cast<int>(world->Levels().size()) : 0;
    };
    auto setRound = [&](int round) { save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = round; };
    if (levelsOf(save.WorldIndex) < MainCampaignLevelsPerCycle) {
        if (--save.LevelIndex < 0) {
            save.LevelIndex = 0;
            save.WorldIndex = std::max(save.WorldIndex - 1, 0);
        }
    } else if (save.LevelIndex > 0) --save.LevelIndex;
    else if (save.MainCampaignLoopCount > 0) {
        // Before the first level of a round comes the last one of the round before.
        save.LevelIndex = MainCampaignCycleClearLevelIndex;
        setRound(save.MainCampaignLoopCount - 1);
    } else if (save.WorldIndex > 0) {
        --save.WorldIndex;
        bool isCycle = levelsOf(save.WorldIndex) >= MainCampaignLevelsPerCycle;
        // The world before is entered at its end: a cycle at its clearing level in its last round,
        // such as round 2 with a LoopCount of 3, and a shorter world at its last level in round 0.
        save.LevelIndex = isCycle ? MainCampaignCycleClearLevelIndex : std::max(levelsOf(save.WorldIndex) - 1, 0);
        setRound(isCycle ? std::max(levelsDatabase->GetWorld(save.WorldIndex)->LoopCount() - 1, 0) : 0);
    }
    Tell("DecreaseLevelInSaveDev");
}

// The log is written even without a level state; the model is a copy that goes stale if the save
// changes without this call.
void CampaignPosition::Tell(std::string_view operation) {
    LogLevelSaveProgress(operation);
    if (!GameMVCContext::LevelState) return;
    LevelStateModel& model = *GameMVCContext::LevelState;
    model.WorldIndex = Save().WorldIndex;
    model.LevelIndex = Save().LevelIndex;
    model.MainCampaignLoopCount = Save().MainCampaignLoopCount;
}

void CampaignPosition::LogLevelSaveProgress(std::string_view operation) {
    const LevelSave& save = Save();
    Log::Info("[LevelProgress] {} -> WorldIndex={}, LevelIndex={}, MainCampaignLoopCount={}", operation,
              save.WorldIndex, save.LevelIndex, save.MainCampaignLoopCount);
}

int CampaignPosition::ResolveCurrentLevelStatsId() {
    // A tower run is not at the place in the save, so it gets 0, as does a level without a row.
    if (TrialLevelFlowService::IsTowerRun()) return 0;
    const LevelStatsTableRow* row = LevelStatsTable::Get(Save().WorldIndex, Save().LevelIndex);
    return row ? row->ID : 0;
}

}
