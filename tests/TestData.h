#pragma once

#include <filesystem>
#include <string_view>

// Where tests keep their players. Test programs that run side by side have folders of their own.
inline std::filesystem::path TestData(std::string_view name) {
    return std::filesystem::temp_directory_path() / "lantern-post" / name;
}
