/*
 * Loads the floors of the tower and works out a floor's position among them from the ids.
 */
#include "game/rules/tables/TrialLevelTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

namespace {

std::vector<int> ReadIds(std::string_view cell) {
    std::vector<int> ids = ParseInts(cell);
    // A 0 stands for no id, so a cell of "0" gives an empty list.
    std::erase(ids, 0);
    return ids;
}

}

bool TrialLevelTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // These columns are read by hand because their names differ from the members, their zeros must
    // go or they hold pairs.
    DropWeaponIds = ReadIds(line.GetCell("DropWeaponsId"));
    DropPoolIds = ReadIds(line.GetCell("DropPoolId"));
    PassBoxsDropIds = ReadIds(line.GetCell("PassBoxsDropID"));
    PassBoxsLuxuryDropIds = ReadIds(line.GetCell("PassBoxsLuxuryDropID"));
    DropBoxRolls = ParsePairs<TrialLevelDropBoxRoll>(line.GetCell("DropBoxs"));
    DropBoxLuxuryRolls = ParsePairs<TrialLevelDropBoxRoll>(line.GetCell("DropBoxsLuxury"));
    return Id > 0;
}

int TrialLevelTable::GetSortedIndex(int rowId) {
    if (!Get(rowId)) return 0;
    // Counting the ids up to this one makes the order of the file irrelevant: of 10, 20 and 40,
    // the id 40 is third. EnumerateRows has one row for each key, so a repeated id counts once.
    auto isUpToHere = [rowId](const TrialLevelTableRow* row) { return row->Id <= rowId; };
    return static_cast<int>(std::ranges::count_if(EnumerateRows(), isUpToHere));
}

}
