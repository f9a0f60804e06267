/*
 * Reads what a boss brings at each player level and finds the row nearest to a given level.
 */
#include "game/rules/progression/BossMoneyTable.h"

#include "game/rules/tables/CellLists.h"

namespace Tolvane {

bool BossMoneyTableRow::Read(const CsvTableReader& line) {
    PlayerLevel = line.GetInt("PlayerLevel");
    if (auto money = ParsePair(line.GetCell("Money"))) std::tie(ItemId, BaseAmount) = *money;
    return PlayerLevel > 0;
}

const BossMoneyTableRow* BossMoneyTable::GetOrFallback(int playerLevel) {
    const BossMoneyTableRow *below = nullptr, *above = nullptr;
    // The rows may come in any order. With levels 5, 10 and 20, level 12 gets the row of 10, and
    // level 3 that of 5.
    for (const BossMoneyTableRow* row : EnumerateRows()) {
        if (row->PlayerLevel <= playerLevel) {
            if (!below || row->PlayerLevel > below->PlayerLevel) below = row;
        } else if (!above || row->PlayerLevel < above->PlayerLevel) above = row;
    }
    return below ? below : above;
}

}
