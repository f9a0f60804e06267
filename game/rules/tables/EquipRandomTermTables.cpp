/*
 * Fills a bonus from its described columns and refuses ids below 1.
 */
#include "game/rules/tables/EquipRandomTermTables.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool EquipRandomTermRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return Id > 0;
}

}
