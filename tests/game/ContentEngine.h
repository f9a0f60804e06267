#pragma once

#include "engine/Application.h"

namespace Tolvane {

// An engine with the game's own content, but without the game's start-up and scenes. Pictures are square.
inline void StartContentEngine(Engine::Display display = Engine::Display::None, int pictureSize = 0) {
    Engine::ApplicationSettings settings;
    settings.packageIdentifier = "test";
    settings.dataFolder = "build/test-data";
    settings.display = display;
    if (pictureSize > 0) settings.width = settings.height = pictureSize;
    Engine::Application::Start(std::move(settings));
}

}
