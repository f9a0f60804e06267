/*
 * Fills a row from its columns and answers whether its Id is positive.
 */
#include "game/tables/EquipRandomTermTables.h"

#include "game/tables/ReadColumns.h"

namespace Tolvane {

bool EquipRandomTermRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return Id > 0;
}

}
