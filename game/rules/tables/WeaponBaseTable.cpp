/*
 * Loads the weapons, skipping rows without an id, and finds them by an id that may have blanks
 * around it.
 */
#include "game/rules/tables/WeaponBaseTable.h"

#include "engine/core/Utf8.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

bool WeaponBaseTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    ShowAttributes = ParsePairs<WeaponShowAttr>(line.GetCell("ShowAttribute"));
    return !WeaponId.empty();
}

// This Get hides the one of Table; without the qualifier it would call itself forever.
const WeaponBaseTableRow* WeaponBaseTable::Get(std::string_view weaponId) { return Table::Get(Utf8::Trim(weaponId)); }

}
