/*
 * Loads the items that belong to each weapon and finds them by the weapon's id, trimmed before the
 * lookup.
 */
#include "game/rules/tables/WeaponFragmentTypeTable.h"

#include "engine/core/Utf8.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

bool WeaponFragmentTypeRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // Without a weapon the row would be filed under an empty key.
    return !TypeId.empty();
}

const WeaponFragmentTypeRow* WeaponFragmentTypeTable::Get(std::string_view typeId) {
    return Table::Get(Utf8::Trim(typeId));
}

}
