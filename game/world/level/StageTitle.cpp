/*
 * Builds the display names of stages from language texts. OfRun picks between OfFloor for a tower
 * run and OfLevel for the rest, and OfRunAndRoom adds the room number to that result.
 */
#include "game/world/level/StageTitle.h"

#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

std::string StageTitle::OfRun() {
    if (TrialLevelFlowService::IsTowerRun()) {
        int floorId = LevelSave::Get().ActiveTrialChallengeRowId;
        const TrialLevelTableRow* floor = TrialLevelTable::Get(floorId);
        // A floor that is missing or nameless falls through to the world and level numbers.
        if (floor && !floor->DifficultyName.empty()) return OfFloor(*floor);
    }
    return OfLevel(ActiveRoom::CurrentWorldIndex(), ActiveRoom::CurrentLevelIndex());
}

std::string StageTitle::OfRunAndRoom() {
    const LevelData* level = LevelController::CurrentLevelData();
    if (!level || level->Rooms().size() < 2) return OfRun();
    return LanguageTable::Format("label_stage_and_room", OfRun(), LevelController::CurrentRoomIndex() + 1);
}

std::string StageTitle::OfLevel(int worldIndex, int levelIndex) {
    // Indices count from 0, so world 1 and level 3 are shown as 2 and 4.
    return LanguageTable::Format("ui-level-stage", worldIndex + 1, levelIndex + 1);
}

std::string StageTitle::OfFloor(const TrialLevelTableRow& floor) {
    return floor.DifficultyName.empty() ? "" : LanguageTable::Format(floor.DifficultyName, floor.NameParam);
}

}
