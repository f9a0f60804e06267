/*
 * Fetches the saved campaign record and builds level keys from it, such as campaign:W0:L3:loop1
 * for world index 0.
 */
#include "game/rules/campaign/LevelSave.h"

#include <fmt/format.h>

#include "game/services/SaveController.h"

namespace Tolvane {

LevelSave& LevelSave::Get() { return SaveController::GetSaveObject<LevelSave>("level"); }

std::string LevelSave::CampaignLevelKey() const {
    return fmt::format("campaign:W{}:L{}:loop{}", WorldIndex, LevelIndex, MainCampaignLoopCount);
}

}
