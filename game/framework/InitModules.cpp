/*
 * Sets up the game in two modules: one for saves, profile and inventory, the other for settings
 * and levels.
 */
#include "game/framework/InitModules.h"

#include "game/framework/GameServices.h"
#include "game/framework/PlayerProfileManager.h"
#include "game/framework/SaveController.h"
#include "game/inventory/InventoryFlowRuntime.h"
#include "game/level/GameSettings.h"
#include "game/level/LevelController.h"

namespace Tolvane {

ENGINE_SETTINGS(SaveInitModule)
ENGINE_SETTINGS(GameInitModule)

void SaveInitModule::CreateComponent() {
    // The storage is set before the profile, the saves and the inventory are initialised.
    GameServices::SetSaveStorage(std::make_shared<FileJsonSaveStorage>());
    PlayerProfileManager::Init();
    SaveController::Init(autoSaveDelay, cleanSaveStart);
    InventoryFlowRuntime::EnsureInitialized();
}

void GameInitModule::CreateComponent() {
    GameSettings* settings = GameSettings::GetSettings();
    // Stops the whole module: without settings LevelController::Init isn't reached either.
    if (!settings) return Engine::Log::Error("[GameInitModule] content/settings/Game Settings.xml is missing");
    settings->Init();
    LevelController::Init();
}

}
