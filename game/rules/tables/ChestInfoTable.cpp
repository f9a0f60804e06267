/*
 * Reads the rows of the chests and finds the one that belongs to an item, by way of the item's own
 * row.
 */
#include "game/rules/tables/ChestInfoTable.h"

#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool ChestInfoTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // One cell holds both numbers; if it is no pair, both stay 0.
    if (auto price = ParsePair(line.GetCell("DiamondNeed"))) std::tie(DiamondItemId, DiamondCount) = *price;
    return ID > 0;
}

const ChestInfoTableRow* ChestInfoTable::GetByChestItemId(int itemId) {
    std::optional<int> id = ItemTable::TryGetChestInfoConfigId(ItemTable::Get(itemId));
    return id ? Get(*id) : nullptr;
}

}
