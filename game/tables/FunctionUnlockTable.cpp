/*
 * Fills a row from its columns; a negative ID passes too, only 0 fails.
 */
#include "game/tables/FunctionUnlockTable.h"

#include "game/tables/ReadColumns.h"

namespace Tolvane {

bool FunctionUnlockTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return ID != 0;
}

}
