/*
 * Reads the store products, finds them by trimmed key and lists the keys of one type.
 */
#include "game/rules/shop/PaySkuTable.h"

#include "engine/core/Utf8.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

bool PaySkuTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // Anything but 2 counts as bought once, so each row belongs to exactly one of the two types.
    if (Type != 2) Type = 1;
    return !PaySKU.empty();
}

const PaySkuTableRow* PaySkuTable::GetByPaySku(std::string_view key) { return Get(Utf8::Trim(key)); }

std::string PaySkuTable::BuildCommaSeparatedPaySkus(int type) {
    std::string keys;
    for (const PaySkuTableRow* row : EnumerateRows())
        if (row->Type == type) keys += (keys.empty() ? "" : ",") + row->PaySKU;
    return keys;
}

}
