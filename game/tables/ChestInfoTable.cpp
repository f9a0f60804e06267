/*
 * Reads chest rows, and finds the row for a chest item by way of the item table.
 */
#include "game/tables/ChestInfoTable.h"

#include "game/tables/ItemTable.h"
#include "game/tables/ReadColumns.h"

namespace Tolvane {

bool ChestInfoTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // One cell holds both item and count; if it gives no pair, neither is assigned here.
    if (auto price = ParsePair(line.GetCell("DiamondNeed"))) std::tie(DiamondItemId, DiamondCount) = *price;
    return ID > 0;
}

const ChestInfoTableRow* ChestInfoTable::GetByChestItemId(int itemId) {
    std::optional<int> id = ItemTable::TryGetChestInfoConfigId(ItemTable::Get(itemId));
    return id ? Get(*id) : nullptr;
}

}
