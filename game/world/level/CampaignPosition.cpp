/*
 * Moves the saved place in the campaign one level on or back and mirrors it for the rest of the
 * game. A place is a world, a level and, in worlds that are cycles, a round; MainCampaignLoopCount
 * and DropPoolChallengeSegmentIndex both hold the round and are set together. Both moves change
 * the save first and then call SyncLevelStateModel, which copies it with the state of the running
 * level into the model.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/services/GameMVCContext.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

// The place in the campaign. Worlds of six and more levels are cycles of six, played as many rounds as the world says.

void LevelController::MoveToNextWorld(LevelSave& save) {
    ++save.WorldIndex;
    save.LevelIndex = save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = 0;
}

void LevelController::IncreaseLevelInSave() {
    LevelSave& save = Save();
    const WorldData* world = levelsDatabase ? levelsDatabase->GetWorld(save.WorldIndex) : nullptr;
    // No such world, as may be after the last one: the save stays as it is.
    if (!world) return SyncLevelStateModel();
    bool isCycle = static_cast<int>(world->Levels().size()) >= MainCampaignLevelsPerCycle;
    // Rounds count from 0. With a LoopCount of 3, clearing round 1 gives 2 < 3 and starts round 2;
    // clearing round 2 gives 3 and leads to the next world. A LoopCount of 0 or 1 means a single
    // round.
    int nextRound = save.MainCampaignLoopCount + 1;
    // A cycle ends at its clear level even if the world lists more levels after it.
    if (isCycle && save.LevelIndex == MainCampaignCycleClearLevelIndex) {
        if (nextRound < world->LoopCount()) {
            save.LevelIndex = 0;
            save.DropPoolChallengeSegmentIndex = save.MainCampaignLoopCount = nextRound;
        } else MoveToNextWorld(save);
    } else if (levelsDatabase->DoesNextLevelExist(save.WorldIndex, save.LevelIndex)) ++save.LevelIndex;
    else MoveToNextWorld(save);
    LogLevelSaveProgress("IncreaseLevelInSave");
    SyncLevelStateModel();
}

void LevelController::DecreaseLevelInSaveDev() {
    LevelSave& save = Save();
    if (!levelsDatabase) return SyncLevelStateModel();
    // A missing world counts as one without levels, and so never as a cycle.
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
        // Back over the start of a round: level 0 of round 2 becomes the clear level of round 1.
        save.LevelIndex = MainCampaignCycleClearLevelIndex;
        setRound(save.MainCampaignLoopCount - 1);
    } else if (save.WorldIndex > 0) {
        // Back into the world before, at its very end. A cycle with a LoopCount of 3 is entered at
        // the clear level of round 2, a world of four levels at level 3 in round 0. In world 0,
        // level 0, round 0 nothing changes.
        --save.WorldIndex;
        bool isCycle = levelsOf(save.WorldIndex) >= MainCampaignLevelsPerCycle;
        save.LevelIndex = isCycle ? MainCampaignCycleClearLevelIndex : std::max(levelsOf(save.WorldIndex) - 1, 0);
        // GetWorld can be used unchecked here, as isCycle is true only for a world that was found.
        setRound(isCycle ? std::max(levelsDatabase->GetWorld(save.WorldIndex)->LoopCount() - 1, 0) : 0);
    }
    LogLevelSaveProgress("DecreaseLevelInSaveDev");
    SyncLevelStateModel();
}

void LevelController::SyncLevelStateModel() {
    if (!GameMVCContext::LevelState) return;
    LevelStateModel& model = *GameMVCContext::LevelState;
    const LevelSave& save = Save();
    bool isTrial = IsTrialRun();
    // A trial run shows its own world and level 0, while the save keeps the campaign's place.
    model.WorldIndex = isTrial ? trialGameplayWorldIndex : save.WorldIndex;
    model.LevelIndex = isTrial ? 0 : save.LevelIndex;
    model.MainCampaignLoopCount = save.MainCampaignLoopCount;
    model.CurrentRoomIndex = currentRoomIndex;
    model.IsLevelLoaded = isLevelLoaded;
    model.IsGameplayActive = isGameplayActive;
    model.IsExitEntered = isExitEntered;
    model.LastLevelMoneyCollected = LevelRewardSessionService::CollectedCoins();
}

void LevelController::LogLevelSaveProgress(std::string_view operation) {
    const LevelSave& save = Save();
    Log::Info("[LevelProgress] {} -> WorldIndex={}, LevelIndex={}, MainCampaignLoopCount={}", operation,
              save.WorldIndex, save.LevelIndex, save.MainCampaignLoopCount);
}

}
