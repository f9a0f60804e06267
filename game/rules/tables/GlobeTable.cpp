/*
 * Reads numbered constants and keeps each value both as a number and as text.
 */
#include "game/rules/tables/GlobeTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool GlobeTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    RawValue = line.GetCell("Value");
    return ID > 0;
}

int GlobeTable::GetValue(int id, int otherwise) {
    const GlobeTableRow* row = Get(id);
    // The default is for a missing row only; a blank value gives 0, whereas GetRawValue() falls
    // back for it too.
    return row ? row->Value : otherwise;
}

std::string GlobeTable::GetRawValue(int id, std::string_view otherwise) {
    const GlobeTableRow* row = Get(id);
    return std::string(row && !row->RawValue.empty() ? row->RawValue : otherwise);
}

}
