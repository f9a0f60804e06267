/*
 * Fills a row from its columns and answers false for an Id of 0 or less.
 */
#include "game/tables/WeaponRandomTermTable.h"

#include "game/tables/ReadColumns.h"

namespace Tolvane {

bool WeaponRandomTermTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return Id > 0;
}

}
