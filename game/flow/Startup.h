#pragma once

#include "engine/Application.h"

namespace Tolvane {

using namespace Engine;

// What this game tells the engine before it starts. Its content lies in the folder given.
ApplicationSettings GameApplication(const std::filesystem::path& contentFolder = "content");

}
