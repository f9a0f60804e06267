/*
 * Sets up a scene with the lobby and no level, borrowing GameController's static steps for
 * controllers and pages. A known player sees the menu at once; otherwise the login page opens, and
 * its event settles the last run before the menu appears. LoadLevel writes the wanted level into
 * the campaign save and then changes to the game scene.
 */
#include "game/flow/MainMenuController.h"

#include "engine/scene/ComponentType.h"
#include "game/flow/GameController.h"
#include "game/flow/GameFlowService.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/UILogin.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/services/AudioController.h"
#include "game/services/Initializer.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/Pool.h"
#include "game/services/SaveController.h"
#include "game/world/character/PedestalBehavior.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuController)

void MainMenuController::OnCreated() {
    AudioController::ResetForNewScene();
    Initializer::EnsureExists();
    InventoryFlowRuntime::EnsureInitialized();
    if (!GameSettings::GetSettings()) {
        Log::Error("[MainMenuController] the game settings were not found, the menu stays empty");
        return SetEnabled(false);
    }
    LevelController::Init();
    GameController::StartControllers(*this);
    if (pedestalBehavior) pedestalBehavior->Init();
    GameController::StartPages(*this);
    // There is no backpack here, and its tab says so.
    auto pressTab = [] { UIController::GetPage<UIMainMenu>()->SelectEquipmentTab(); };
    // All three ways out of the capacity guard are set to the main menu's equipment tab, whichever
    // inventory tab was asked for.
    InventoryCapacityGuard::OpenInventoryPage = [pressTab](InventoryTab) { pressTab(); };
    InventoryCapacityGuard::OpenRecyclePage = InventoryCapacityGuard::OpenTakeApartPage = pressTab;
    // Whoever plays is known before anything of his is changed.
    if (PlayerProfileManager::HasCurrent()) return ShowMenu();
    // StartControllers has already settled once, but before anyone was logged in, so it is done
    // again for the player now known.
    UILogin::MenuWanted.Add(this, [] {
        GameFlowService::SettleLastRun();
        ShowMenu();
    });
    UIController::ShowPage<UILogin>();
}

void MainMenuController::ShowMenu() {
    UIController::ShowPage<UIMainMenu>();
    GameController::PlayCustomMusic();
}

void MainMenuController::LoadLevel(int worldIndex, int levelIndex) {
    auto& campaign = LevelSave::Get();
    campaign.WorldIndex = worldIndex;
    campaign.LevelIndex = levelIndex;
    // Marked before the scene changes, so that the new indices are due for saving.
    SaveController::MarkAsSaveIsRequired();
    LevelController::LogLevelSaveProgress("MainMenuController.LoadLevel");
    MainMenuFlowService::LoadGameScene();
}

// The game state stays: it says which run is to begin.
void MainMenuController::OnDestroyed() { PoolManager::ReturnEverything(); }

}
