/*
 * Finds statistics by their number, ties each base attribute to what adds to it and what
 * multiplies it, and turns values into text. The maps by number and by group are built from the
 * table's rows and leave out rows without a positive IndexId. FormatValueByIndexId takes the kind
 * from the row and leaves the rest to FormatValue.
 */
#include "game/rules/tables/AttributeTable.h"

#include <cmath>
#include <map>

#include "engine/core/Numbers.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

namespace {

using Groups = std::unordered_map<int, AttributeGroupIds>;

Groups FindGroups() {
    std::map<int, std::vector<const AttributeTableRow*>> members;
    // A row without a GroupId is the base of its own group.
    for (const AttributeTableRow* row : AttributeTable::EnumerateRows())
        if (row->IndexId > 0) members[row->GroupId > 0 ? row->GroupId : row->IndexId].push_back(row);
    Groups groups;
    for (const auto& [baseId, rows] : members) {
        AttributeGroupIds group{baseId, 0, 0};
        for (const AttributeTableRow* row : rows) {
            if (row->IndexId == baseId) continue;
            bool isAdded = row->ValueKind == AttributeTableValueKind::Integer;
            bool isRatio = row->ValueKind == AttributeTableValueKind::Percentage;
            // The first integer row and the first percentage row of a group win; further ones and
            // other kinds get no place in it.
            if (isAdded && !group.HasAdditive()) group.AdditiveIndexId = row->IndexId;
            if (isRatio && !group.HasRatio()) group.RatioIndexId = row->IndexId;
        }
        // Each member leads to the same group. If 10400 is a percentage with GroupId 104 and the
        // only other member, both 104 and 10400 give {104, 0, 10400}.
        for (const AttributeTableRow* row : rows) groups[row->IndexId] = group;
    }
    return groups;
}

}

bool AttributeTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // The column is not named like the field, and the field is not among the described ones, so it
    // is read by itself.
    ReadColumn(line, "type", ValueKind);
    return !AttributeId.empty();
}

const AttributeTableRow* AttributeTable::GetByIndexId(int indexId) {
    static MadeOf<AttributeTable, std::unordered_map<int, const AttributeTableRow*>> byIndexId([] {
        std::unordered_map<int, const AttributeTableRow*> rows;
        // When two rows share a number, the later one replaces the earlier.
        for (const AttributeTableRow* row : GetAllRows())
            if (row->IndexId > 0) rows[row->IndexId] = row;
        return rows;
    });
    auto found = byIndexId->find(indexId);
    return found == byIndexId->end() ? nullptr : found->second;
}

std::optional<AttributeGroupIds> AttributeTable::TryGetAttributeGroup(int indexId) {
    static MadeOf<AttributeTable, Groups> groups(FindGroups);
    auto found = groups->find(indexId);
    return found == groups->end() ? std::nullopt : std::optional(found->second);
}

// A number without a group becomes a base with nothing added or multiplied, so callers need no
// check.
AttributeGroupIds AttributeTable::GetAttributeGroupOrSingle(int indexId) {
    return TryGetAttributeGroup(indexId).value_or(AttributeGroupIds{indexId, 0, 0});
}

std::string AttributeTable::FormatValue(float value, AttributeTableValueKind kind) {
    switch (kind) {
        // Stored in hundredths of a percent: 1250 stands for 12.5%.
        case AttributeTableValueKind::Percentage: return Numbers::Print(value / 100.0, 0, 2) + "%";
        case AttributeTableValueKind::Magnification: return "X" + Numbers::Print(value / 10000.0, 0, 1);
        // Despite the name, the value is in ten-thousandths of a metre: 25000 is shown as 2.5
        // metres.
        case AttributeTableValueKind::Millimeter:
            return Numbers::Print(value / 10000.0, 0, 1) + LanguageTable::Get("text_metre", "m");
        case AttributeTableValueKind::Second:
            return Numbers::Print(value / 10000.0, 0, 1) + LanguageTable::Get("text_second", "s");
        case AttributeTableValueKind::Integer: break;
        case AttributeTableValueKind::Unknown:
            // Only a value clearly off a whole number keeps its fraction, such as 2.5; 2.0005
            // leaves the switch and is shown like an integer.
            if (std::abs(value - std::nearbyint(value)) > 0.001f) return LocalizedNumberFormatter::Format(value);
    }
    return LocalizedNumberFormatter::Format(Numbers::ToInteger(value));
}

std::string AttributeTable::FormatValueByIndexId(int indexId, float value) {
    const AttributeTableRow* row = GetByIndexId(indexId);
    return FormatValue(value, row ? row->ValueKind : AttributeTableValueKind::Unknown);
}

}
