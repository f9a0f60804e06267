/*
 * Finds assets, settings and templates by path and keeps what it has loaded in one store for the
 * whole program. A lookup goes to the store first, then checks the path, then reads the file, and
 * a file that isn't there is remembered as an empty entry. Loaded objects belong to the store: a
 * pointer to one is good until SetFolder drops everything or, for a template, until
 * TemplateBuilder::Forget drops that one.
 */
#include "engine/scene/Resources.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/core/WholeFile.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

namespace {

struct Shelf {
    Resources::Kind kind;
    std::map<std::string, std::unique_ptr<Asset>, std::less<>> assets;  // empty ones: known to be missing
};

// References into these maps stay valid while other entries are inserted. The loaders rely on it:
// they hold a slot while the thing being read may ask for further assets or templates.
struct Store {
    std::filesystem::path folder = "content";
    int edition = 1;
    std::unordered_map<std::type_index, Shelf> shelves;
    std::map<std::string, std::unique_ptr<SceneObject>, std::less<>> templates;
    std::map<std::string, Resources::TemplateSource, std::less<>> templateSources;
};

// Made at the first call, so that static initialisers in other source files can register their
// kinds whatever order they run in.
Store& TheStore() {
    static Store store;
    return store;
}

// Settings refer to other settings, to other assets and to templates, never to nodes.
class SettingsSource : public TemplateReader {
public:
    using TemplateReader::TemplateReader;
    void WhenComplete(std::function<void()> operation) override { later.push_back(std::move(operation)); }
    void Finish() {
        for (const auto& operation : later) operation();
    }

private:
    std::vector<std::function<void()>> later;
};

// Returns false with the slot still empty when the file can't be read, holds no element or names
// an unknown type.
bool LoadSettings(const std::filesystem::path& file, std::string_view path, std::unique_ptr<Asset>& slot) {
    std::optional<std::string> text = ReadWholeFile(file);
    if (!text) return false;
    XmlElement element = XmlElement::Read(*text, file.string());
    if (element.IsEmpty()) return false;
    const SettingsType* type = SettingsType::Find(element.Name());
    if (!type) {
        Log::Error("[Content] {}:{}: no settings are called \"{}\"", file.string(), element.Line(), element.Name());
        return false;
    }
    // Known before its fields are read, so that settings may refer to each other.
    std::unique_ptr<SettingsAsset> created = type->make();
    SettingsAsset& settings = *created;
    settings.SetPath(std::string(path));
    slot = std::move(created);
    SettingsSource source(file.string());
    // The cast to void* gives the start of the whole derived object, wherever its SettingsAsset
    // part lies in it.
    ReadFields(dynamic_cast<void*>(&settings), type->fields, element, source);
    source.Finish();
    settings.OnLoaded();
    return true;
}

}

// Compares whole steps, so "a/../b" is refused but "a..b" passes. A backslash is refused because
// it separates folders on Windows and would hide a step from the loop.
bool Resources::IsSafePath(std::string_view path) {
    if (path.empty() || path.front() == '/' || path.find('\\') != path.npos || path.find('\0') != path.npos)
        return false;
    while (!path.empty()) {
        std::string_view step = path.substr(0, path.find('/'));
        if (step == "..") return false;
        path.remove_prefix(std::min(path.size(), step.size() + 1));
    }
    return true;
}

bool Resources::AddKind(const std::type_info& type, Kind kind) {
    TheStore().shelves[type].kind = std::move(kind);
    return true;
}

Asset* Resources::LoadAsset(std::type_index kind, std::string_view path) {
    Store& store = TheStore();
    // A type without a shelf counts as settings. The first such request creates the SettingsAsset
    // shelf, so a later one for SettingsAsset finds it here, and the test further down has to ask
    // for that type as well.
    bool isSettings = !store.shelves.contains(kind);
    Shelf& shelf = store.shelves[isSettings ? std::type_index(typeid(SettingsAsset)) : kind];
    if (auto known = shelf.assets.find(path); known != shelf.assets.end()) return known->second.get();
    if (!IsSafePath(path)) return nullptr;
    // The empty entry is made before loading. If loading fails it stays, and the next request ends
    // at the search above.
    std::unique_ptr<Asset>& slot = shelf.assets[std::string(path)];
    if (isSettings || kind == typeid(SettingsAsset)) {
        LoadSettings(store.folder / "settings" / (std::string(path) + ".xml"), path, slot);
        return slot.get();
    }
    std::filesystem::path file = store.folder / shelf.kind.folder / (std::string(path) + shelf.kind.ending);
    // Also where the system can't tell: a name may be longer than a file's can be.
    std::error_code missing;
    if (!shelf.kind.ending.empty() && !std::filesystem::exists(file, missing)) return nullptr;
    slot = shelf.kind.load(file, path);
    if (slot) slot->SetPath(std::string(path));
    return slot.get();
}

// Returns names in the form Load takes: with the folder "sprites" and the ending ".png",
// sprites/ui/a.png becomes "ui/a".
std::vector<std::string> Resources::List(std::type_index kind, std::string_view folder) {
    Store& store = TheStore();
    auto shelf = store.shelves.find(kind);
    bool isSettings = kind == typeid(SettingsAsset);
    // An empty folder means everything of the kind, so it must not reach IsSafePath, which refuses
    // it.
    if ((shelf == store.shelves.end() && !isSettings) || (!folder.empty() && !IsSafePath(folder))) return {};
    std::filesystem::path top = store.folder / (isSettings ? "settings" : shelf->second.kind.folder);
    std::string ending = isSettings ? ".xml" : shelf->second.kind.ending;
    std::vector<std::string> paths;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(top / folder, missing))
        if (entry.is_regular_file() && entry.path().extension() == ending)
            paths.push_back(std::filesystem::relative(entry.path(), top).replace_extension().generic_string());
    std::ranges::sort(paths);
    return paths;
}

SceneObject* Resources::LoadTemplate(std::string_view path) {
    Store& store = TheStore();
    if (auto known = store.templates.find(path); known != store.templates.end()) return known->second.get();
    if (!IsSafePath(path)) return nullptr;
    if (std::size_t mark = path.find(':'); mark != path.npos) {
        // For "model:figures/hero" the colon is at 5, so "model:" is looked up, colon included,
        // and the source gets "figures/hero".
        auto source = store.templateSources.find(path.substr(0, mark + 1));
        if (source == store.templateSources.end()) return nullptr;
        // An empty result is remembered too. An unknown mark is not, so its source may still be
        // added later.
        return (store.templates[std::string(path)] = source->second(path.substr(mark + 1))).get();
    }
    std::filesystem::path file = store.folder / "templates" / (std::string(path) + ".xml");
    std::optional<std::string> text = ReadWholeFile(file);
    // Missing at first, so that a template which includes itself ends here.
    std::unique_ptr<SceneObject>& slot = store.templates[std::string(path)];
    if (!text) return nullptr;
    XmlElement element = XmlElement::Read(*text, file.string());
    if (!element.IsEmpty()) slot = TemplateReader(file.string()).Read(element);
    return slot.get();
}

// Destroys the stored tree, and pointers from earlier LoadTemplate calls end with it. The next
// call makes a new one.
void TemplateBuilder::Forget(std::string_view path) {
    auto& templates = TheStore().templates;
    if (auto known = templates.find(path); known != templates.end()) templates.erase(known);
}

std::optional<std::string> Resources::LoadText(std::string_view path) {
    return IsSafePath(path) ? ReadWholeFile(TheStore().folder / path) : std::nullopt;
}

bool Resources::AddTemplateSource(std::string mark, TemplateSource source) {
    return TheStore().templateSources.emplace(std::move(mark), std::move(source)).second;
}

void Resources::SetFolder(std::filesystem::path folder) {
    Store& store = TheStore();
    if (folder == store.folder) return;
    store.folder = std::move(folder);
    ++store.edition;
    store.templates.clear();
    // Only the assets go. The kinds stay registered and load from the new folder.
    for (auto& [type, shelf] : store.shelves) shelf.assets.clear();
}

const std::filesystem::path& Resources::Folder() { return TheStore().folder; }
int Resources::Edition() { return TheStore().edition; }

namespace {

std::map<std::string, SettingsType, std::less<>>& SettingsTypes() {
    static std::map<std::string, SettingsType, std::less<>> types;
    return types;
}

}

const SettingsType* SettingsType::Find(std::string_view name) {
    auto type = SettingsTypes().find(name);
    return type == SettingsTypes().end() ? nullptr : &type->second;
}

bool SettingsType::Add(SettingsType type) {
    // Copied before the move, so that both the key and the stored type have the name.
    std::string name = type.name;
    return SettingsTypes().emplace(std::move(name), std::move(type)).second;
}

}
