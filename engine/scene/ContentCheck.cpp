#include "engine/scene/ContentCheck.h"

#include <fmt/format.h>

#include <algorithm>
#include <pugixml.hpp>

#include "engine/core/WholeFile.h"

namespace Engine {

std::string FindDamagedContent(const std::filesystem::path& contentFolder) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(contentFolder, missing)) {
        if (entry.path().extension() != ".xml") continue;
        std::string text = ReadWholeFile(entry.path()).value_or("");
        pugi::xml_document document;
        pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
        if (result) continue;
        auto line = std::count(text.begin(), text.begin() + result.offset, '\n') + 1;
        return fmt::format("{}:{}: {}", entry.path().string(), line, result.description());
    }
    return {};
}

}
