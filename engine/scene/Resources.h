#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Loads content by name: the path below the folder of its type, without ending. Missing things are empty, not failures.
//
//     Ref<Sprite> icon = Resources::Load<Sprite>("Res/ItemIcon/items/20010101");
//     SceneObject* enemy = Resources::LoadTemplate("Enemies/Pistol");
//
// Names come from tables and saves as well, so absolute ones and those with ".." are refused.
class Resources {
public:
    template <class T>
    static T* Load(std::string_view path) {
        return dynamic_cast<T*>(LoadAsset(KindOf<T>(), path));
    }
    template <class T>
    static std::vector<T*> LoadAll(std::string_view folder) {
        std::vector<T*> all;
        for (const std::string& path : List(KindOf<T>(), folder))
            if (T* asset = Load<T>(path)) all.push_back(asset);
        return all;
    }
    // A stored object tree to clone: content/templates/<path>.xml. The same object at every call.
    static SceneObject* LoadTemplate(std::string_view path);
    // A table or another text, unchanged: content/<path>, with its ending, such as "tables/ItemTable.csv".
    static std::optional<std::string> LoadText(std::string_view path);

    static void SetFolder(std::filesystem::path folder);
    static const std::filesystem::path& Folder();
    // Another number for every new folder. Whoever keeps what he made from texts compares it.
    static int Edition();
    static bool IsSafePath(std::string_view path);

    // For the engine's modules: how files of one kind become assets. See ENGINE_ASSET below.
    struct Kind {
        std::string folder;  // below the content folder
        std::string ending;  // with the dot; empty for assets that lie inside other files and are always asked for
        std::function<std::unique_ptr<Asset>(const std::filesystem::path& file, std::string_view name)> load;
    };
    static bool AddKind(const std::type_info& type, Kind kind);
    // Templates whose name begins with the mark are built by code: LoadTemplate("model:figures/hero").
    using TemplateSource = std::function<std::unique_ptr<SceneObject>(std::string_view pathAfterMark)>;
    static bool AddTemplateSource(std::string mark, TemplateSource source);
    static Asset* LoadAsset(std::type_index kind, std::string_view path);

private:
    template <class T>
    static std::type_index KindOf() {
        if constexpr (std::is_base_of_v<SettingsAsset, T>) return typeid(SettingsAsset);
        else return typeid(T);
    }
    static std::vector<std::string> List(std::type_index kind, std::string_view folder);
};

}

// Teaches Resources a kind of asset: ENGINE_ASSET(Sprite, "sprites", ".png", &ReadSprite)
#define ENGINE_ASSET(Type, folder, ending, load)                \
    [[maybe_unused]] static const bool ENGINE_UNIQUE(isKnown) = \
        ::Engine::Resources::AddKind(typeid(Type), {folder, ending, load});
