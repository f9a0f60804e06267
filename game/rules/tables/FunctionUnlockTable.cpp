/*
 * Fills a row from its described columns and refuses id 0.
 */
#include "game/rules/tables/FunctionUnlockTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool FunctionUnlockTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return ID != 0;
}

}
