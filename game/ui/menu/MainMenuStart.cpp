/*
 * Ties the start button to the flow that starts a game, and gives that flow a callback which hides
 * the lobby.
 */
#include "game/ui/menu/MainMenuStart.h"

#include "engine/scene/ComponentType.h"
#include "game/ui/menu/UIMainMenu.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuStart)

void MainMenuStart::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    startButton->Clicked.Add(this, &MainMenuStart::OnMainMenuStartGameClicked);
}

void MainMenuStart::OnMainMenuStartGameClicked() {
    // A click counts only on the main tab, and only while no tab is sliding.
    if (!Menu().IsMainTabSelected() || Menu().IsTabSliding()) return;
    MainMenuFlowService::StartGameFromMainMenu([] { UIController::HidePage<UIMainMenu>(); });
}

}
