/*
 * Starts the engine without a display on construction and stops it on destruction, so a benchmark
 * can hold one as a local for its whole run.
 */
#pragma once

#include "engine/Application.h"
#include "engine/core/Log.h"

namespace Engine {

// An engine without a window and without a scene.
class EmptyEngine {
public:
    EmptyEngine() {
        ApplicationSettings settings;
        settings.packageIdentifier = "bench";
        settings.dataFolder = "build/bench-data";
        settings.display = Display::None;
        LogCapture complaintsAboutTheMissingScene;
        Application::Start(std::move(settings));
    }
    ~EmptyEngine() { Application::Stop(); }
};

}
