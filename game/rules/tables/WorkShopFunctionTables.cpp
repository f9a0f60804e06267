/*
 * Reads a workshop recipe from a CSV line: ReadColumns takes the plain columns, and Read parses
 * the cells that pack an id with a count.
 */
#include "game/rules/tables/WorkShopFunctionTables.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

namespace {

// "20001+3", or only "20001" for one piece.
WorkshopNeedStack ReadStack(std::string_view cell) {
    if (auto numbers = ParsePair(cell)) return {numbers->first, numbers->second};
    std::optional<int> itemId = ParseInt(cell);
    // A cell without a number gives the empty stack, with id and count 0.
    return itemId ? WorkshopNeedStack{*itemId, 1} : WorkshopNeedStack();
}

}

bool WorkShopFunctionRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    ShowItemIcon = ReadStack(line.GetCell("ShowItemIcon"));
    NeedItems = ParsePairs<WorkshopNeedStack>(line.GetCell("NeedItems"));
    NeedMoney = ParsePairs<WorkshopNeedStack>(line.GetCell("NeedMoney"));
    return line.TryGetInt("ID", Id);
}

}
