#include "game/rules/campaign/LevelSave.h"

#include "game/services/SaveController.h"

namespace Tolvane {

LevelSave& LevelSave::Get() { return SaveController::GetSaveObject<LevelSave>("level"); }

}
