/*
 * Finds, checks and removes preset copies, either by name and tab through a path that is put
 * together, or by id through a search of the .meta files. Both ways of removing end in Remove,
 * which deletes the copy together with its id file and sets saveDataModified.
 */
#include "game/services/SavePresets.h"

#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace Tolvane {

using namespace Engine;
using std::filesystem::path;

namespace {

path Folder() { return Device::DataFolder() / SavePresets::PRESETS_FOLDER_NAME; }
// += appends to the name where / would go one level down: "run1" becomes "run1.meta".
path IdFileOf(path preset) { return preset += ".meta"; }

void Remove(const path& preset) {
    // An unknown id arrives here as an empty path, whose id file would otherwise be ".meta" in the
    // working folder.
    if (preset.empty()) return;
    Files::Delete(preset);
    Files::Delete(IdFileOf(preset));
    SavePresets::saveDataModified = true;
}

}

path SavePresets::GetPresetPath(std::string_view saveName, std::string_view tabName) {
    return Folder() / tabName / saveName;
}

path SavePresets::GetPresetPathById(std::string_view id) {
    if (!Files::Exists(Folder())) return {};
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folder()))
        if (entry.path().extension() == ".meta" && Files::Read(entry.path()) == id)
            return path(entry.path()).replace_extension();
    return {};
}

bool SavePresets::IsSaveExist(std::string_view saveName, std::string_view tabName) {
    return Files::Exists(GetPresetPath(saveName, tabName));
}

bool SavePresets::IsSaveExistById(std::string_view id) {
    path preset = GetPresetPathById(id);
    // False for an unknown id, true for one whose copy is there; only an id file without its copy
    // goes on to be deleted.
    if (preset.empty() || Files::Exists(preset)) return !preset.empty();
    Files::Delete(IdFileOf(preset));
    return false;
}

void SavePresets::RemoveSave(std::string_view saveName, std::string_view tabName) {
    Remove(GetPresetPath(saveName, tabName));
}

void SavePresets::RemoveSaveById(std::string_view id) { Remove(GetPresetPathById(id)); }

}
