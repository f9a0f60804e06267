/*
 * Loads the random bonuses of weapons, skipping rows without a positive id.
 */
#include "game/rules/tables/WeaponRandomTermTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool WeaponRandomTermTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return Id > 0;
}

}
