/*
 * Does the part of loading a table that is the same for every row type: fetching the text,
 * checking its columns and logging. Table calls ReadText first and reads rows only if Accepts
 * agrees.
 */
#include "game/rules/tables/Table.h"

#include "engine/core/Log.h"

namespace Tolvane {

using namespace Engine;

namespace {

// "A", "A 或 B", "A、B 或 C".
std::string Alternatives(std::span<const std::string_view> names) {
    std::string text;
    // Unused places of requiredColumns are empty, so the first empty name ends the list.
    for (std::size_t i = 0; i < names.size() && !names[i].empty(); ++i) {
        bool isLast = i + 1 == names.size() || names[i + 1].empty();
        if (i > 0) text += isLast ? " 或 " : "、";
        text += names[i];
    }
    return text;
}

}

std::string TableFormat::ReadText() const {
    // A missing file and an empty one both come out as "". Table then drops the rows it had, if
    // any.
    std::string text = Resources::LoadText(fmt::format("tables/{}.csv", file)).value_or("");
    if (text.empty()) Log::Warning("[{}] 未找到或为空: Resources/{}{}", name, file, loggedEnding);
    return text;
}

bool TableFormat::Accepts(const CsvTableReader& text) const {
    if (!text.HasLines()) return false;
    for (std::string_view column : requiredColumns)
        if (!column.empty() && !text.HasColumn(column)) {
            Log::Warning("[{}] CSV 缺少 {} 列", name, Alternatives(requiredColumns));
            return false;
        }
    return true;
}

void TableFormat::WarnOfSecond(std::string_view key) const { Log::Warning("[{}] 重复 Id={}，覆盖旧行。", name, key); }

}
