#pragma once

#include "engine/Application.h"

namespace Tolvane {

// What this game tells the engine before it starts. Its content lies in the folder given.
Engine::ApplicationSettings GameApplication(const std::filesystem::path& contentFolder = "content");

}
