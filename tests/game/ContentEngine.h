#pragma once

#include "engine/Application.h"
#include "tests/FrameRate.h"

namespace Tolvane {

using namespace Engine;

// An engine with the game's own content, but without the game's start-up and scenes. Pictures are square.
inline void StartContentEngine(Display display = Display::None, int pictureSize = 0) {
    ApplicationSettings settings;
    settings.packageIdentifier = "test";
    settings.dataFolder = "build/test-data";
    settings.display = display;
    if (pictureSize > 0) settings.width = settings.height = pictureSize;
    Application::Start(std::move(settings));
}

}
