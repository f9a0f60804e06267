/*
 * Declares the menu area that owns the start button and listens to its clicks.
 */
#pragma once

#include "engine/ui/Button.h"
#include "game/ui/menu/MainMenuArea.h"

namespace Tolvane {

// The big button that starts the level.
class MainMenuStart : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;

private:
    void OnMainMenuStartGameClicked();

    // Must be set before Init, which adds the click handler to it.
    Engine::Ref<Engine::Button> startButton;
    BOOST_DESCRIBE_CLASS(MainMenuStart, (MainMenuArea), (), (), (startButton))
};

}
