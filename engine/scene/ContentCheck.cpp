#include "engine/scene/ContentCheck.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <pugixml.hpp>

#include "engine/core/WholeFile.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Layers.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

namespace {

std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing))
        if (entry.path().extension() == ".xml") files.push_back(entry.path());
    return files;
}

std::string FindUnreadable(const std::filesystem::path& file) {
    std::string text = ReadWholeFile(file).value_or("");
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (result) return {};
    auto line = std::count(text.begin(), text.begin() + result.offset, '\n') + 1;
    return fmt::format("{}:{}: {}", file.string(), line, result.description());
}

// Reads files as the game does, with templates of its own that are gone afterwards. Pictures, sounds and models take
// too long at a start: they are taken for right, and so is what refers to their parts.
class ContentCheck {
public:
    explicit ContentCheck(const std::filesystem::path& folder) : folder(folder) {}
    std::string FindDamage();

private:
    class Reader;
    struct Template {
        std::unique_ptr<SceneObject> tree;
        bool isWhole = true;
    };
    Template& Load(std::string_view path);
    void ReadSettings(const std::filesystem::path& file);

    std::filesystem::path folder;
    std::map<std::string, Template, std::less<>> templates;
    std::string damage;
};

class ContentCheck::Reader : public TemplateReader {
public:
    Reader(ContentCheck& check, const std::filesystem::path& file) : TemplateReader(file.string()), check(check) {}

    bool HasAllParts() const override { return isWhole; }
    void ReadSettings(SettingsAsset& settings, const SettingsType& type, const XmlElement& element) {
        ReadFields(dynamic_cast<void*>(&settings), type.fields, element, *this);
        Complete();
    }
    void Report(std::string_view message) override {
        if (check.damage.empty()) check.damage = fmt::format("{}: {}", Place(), message);
    }
    Found<Asset> FindAsset(const std::type_info&, std::string_view) override { return {nullptr, false}; }
    Found<SceneObject> FindNode(std::string_view reference) override {
        Found<SceneObject> node = TemplateReader::FindNode(reference);
        node.isCertain = std::exchange(isWhole, true);  // unless it lies in a template with parts left out
        return node;
    }

private:
    SceneObject* FindTemplate(std::string_view path) override {
        Template& found = check.Load(path);
        isWhole = isWhole && found.isWhole;
        return found.tree.get();
    }

    ContentCheck& check;
    bool isWhole = true;
};

ContentCheck::Template& ContentCheck::Load(std::string_view path) {
    if (auto known = templates.find(path); known != templates.end()) return known->second;
    Template& loaded = templates[std::string(path)];
    if (path.find(':') != path.npos) {
        loaded = {TemplateBuilder::Begin(""), false};
        return loaded;
    }
    std::filesystem::path file = folder / "templates" / (std::string(path) + ".xml");
    std::optional<std::string> text = ReadWholeFile(file);
    if (!text) return loaded;
    Reader reader(*this, file);
    loaded.tree = reader.Read(XmlElement::Read(*text, file.string()));
    loaded.isWhole = reader.HasAllParts();
    return loaded;
}

void ContentCheck::ReadSettings(const std::filesystem::path& file) {
    XmlElement element = XmlElement::Read(ReadWholeFile(file).value_or(""), file.string());
    Reader reader(*this, file);
    if (const SettingsType* type = SettingsType::Find(element.Name()))
        return reader.ReadSettings(*type->make(), *type, element);
    reader.At(element.Line());
    reader.Report("no settings are called \"" + element.Name() + "\"");
}

std::string ContentCheck::FindDamage() {
    for (const std::filesystem::path& file : FilesIn(folder / "templates"))
        Load(file.lexically_relative(folder / "templates").replace_extension().generic_string());
    for (const std::filesystem::path& file : FilesIn(folder / "scenes"))
        Reader(*this, file).Read(XmlElement::Read(ReadWholeFile(file).value_or(""), file.string()));
    for (const std::filesystem::path& file : FilesIn(folder / "settings")) ReadSettings(file);
    return damage;
}

}

std::string FindDamagedContent(const std::filesystem::path& contentFolder) {
    for (const std::filesystem::path& file : FilesIn(contentFolder))
        if (std::string damage = FindUnreadable(file); !damage.empty()) return damage;
    Layers::Read();
    return ContentCheck(contentFolder).FindDamage();
}

}
