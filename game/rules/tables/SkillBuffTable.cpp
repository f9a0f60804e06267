/*
 * Loads the buffs and reads from a buff's type cell which attribute it raises.
 */
#include "game/rules/tables/SkillBuffTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool SkillBuffTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // The column has another name than the member, so ReadColumns can't fill it.
    TypeSpec = line.GetCell("type");
    return IndexId > 0;
}

std::optional<int> SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(const SkillBuffTableRow* row) {
    constexpr int RaisesAttribute = 1;
    if (!row) return std::nullopt;
    std::vector<std::string_view> parts = Split(row->TypeSpec, '+');
    if (parts.size() < 2 || ParseInt(parts[0]) != RaisesAttribute) return std::nullopt;
    std::optional<int> attribute = ParseInt(parts[1]);
    // An empty optional compares as less than any number, so an unreadable piece is refused here
    // just like 0.
    return attribute > 0 ? attribute : std::nullopt;
}

}
