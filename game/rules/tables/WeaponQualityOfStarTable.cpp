/*
 * Loads the limits of each quality.
 */
#include "game/rules/tables/WeaponQualityOfStarTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool WeaponQualityOfStarTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // A missing limit would look like 0, so the cells themselves are asked for.
    return Quality > 0 && line.HasCell("MaxStar") && line.HasCell("MaxLevel");
}

}
