#pragma once

#include <filesystem>
#include <string>

namespace Engine {

// What is wrong with the first damaged template, scene or setting of a content folder: its name, line and reason. Empty
// when all can be read, every field and part is one that the game knows, and references lead somewhere. A game that
// lacks one of them may fail anywhere; better it tells so at its start.
std::string FindDamagedContent(const std::filesystem::path& contentFolder);

}
