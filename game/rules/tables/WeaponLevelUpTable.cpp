/*
 * Loads what each level costs to raise, with the further items as pairs.
 */
#include "game/rules/tables/WeaponLevelUpTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool WeaponLevelUpRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    NeedItems = ParsePairs<NeedItemEntry>(line.GetCell("NeedItems"));
    // Read again for the answer: a row without a readable level is dropped instead of being filed
    // under 0.
    return line.TryGetInt("Level", Level);
}

}
