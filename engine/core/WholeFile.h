#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Engine {

// All that a file holds, byte by byte. Empty when it can't be opened.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file);

}
