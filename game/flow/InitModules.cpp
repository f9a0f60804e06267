/*
 * Two start-up modules: one prepares storage, players, saves and the inventory, the other the game
 * settings and the level controller.
 */
#include "game/flow/InitModules.h"

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/services/GameServices.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(SaveInitModule)
ENGINE_SETTINGS(GameInitModule)

void SaveInitModule::CreateComponent() {
    // Set first, so that players and saves find their storage when they start.
    GameServices::SetSaveStorage(std::make_shared<FileJsonSaveStorage>(webGLPrefix));
    PlayerProfileManager::Init();
    SaveController::Init(autoSaveDelay, cleanSaveStart);
    InventoryFlowRuntime::EnsureInitialized();
}

void GameInitModule::CreateComponent() {
    GameSettings* settings = GameSettings::GetSettings();
    // Without settings the level controller is not started either.
    if (!settings) return Log::Error("[GameInitModule] content/settings/Game Settings.xml is missing");
    settings->Init();
    LevelController::Init();
}

}
