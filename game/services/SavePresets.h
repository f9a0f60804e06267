#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Tolvane {

// Named copies of saves that developers keep: one folder a tab below "SavePresets". Beside each copy lies a file
// "<name>.meta" with its id.
class SavePresets {
public:
    static constexpr const char* PRESETS_FOLDER_NAME = "SavePresets";
    static constexpr const char* DEFAULT_DIRECTORY = "Custom";

    static std::filesystem::path GetPresetPath(std::string_view saveName, std::string_view tabName = DEFAULT_DIRECTORY);
    static std::filesystem::path GetPresetPathById(std::string_view id);  // empty for an unknown id

    static bool IsSaveExist(std::string_view saveName, std::string_view tabName = DEFAULT_DIRECTORY);
    static bool IsSaveExistById(std::string_view id);  // forgets an id whose copy is gone

    static void RemoveSave(std::string_view saveName, std::string_view tabName = DEFAULT_DIRECTORY);
    static void RemoveSaveById(std::string_view id);
    static inline bool saveDataModified = false;  // something was removed in this run
};

}
