/*
 * Reads the items and answers questions about them by item id, text id or weapon id. The last two
 * go through maps that are made from the table's rows, so that a search needn't walk through all
 * of them. Names are taken from LanguageTable.
 */
#include "game/rules/tables/ItemTable.h"

#include "engine/core/Utf8.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

namespace {

ItemTableType ReadTabType(const CsvTableReader& line) {
    // Older tables have a column "Type", with other numbers.
    switch (line.GetInt("Type")) {
        // These numbers differ from the enum's: 1 is Resource here but Weapon in "TabType".
        // Anything but 1 to 3 goes on to the newer column.
        case 1: return ItemTableType::Resource;
        case 2: return ItemTableType::Weapon;
        case 3: return ItemTableType::Equipment;
    }
    std::string_view tab = line.GetCell("TabType");
    // A word reads as 0 and is compared below. Other numbers are cast as they are, even those the
    // enum doesn't name.
    if (int number = line.GetInt("TabType")) return static_cast<ItemTableType>(number);
    if (EqualsIgnoringCase(tab, "weapon")) return ItemTableType::Weapon;
    if (EqualsIgnoringCase(tab, "resource")) return ItemTableType::Resource;
    // The word "part" means Equipment, not the enum's Part.
    if (EqualsIgnoringCase(tab, "part")) return ItemTableType::Equipment;
    return ItemTableType::Unknown;
}

}

bool ItemTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    TabType = ReadTabType(line);
    Drop3Dmodel = ItemTable::NormalizeDropModelResourcesPath(line.GetCell("Drop3Dmodel"));
    // The text id may be blank, but the line must reach its column; a line cut short before it is
    // refused.
    return line.TryGetInt("ItemId", ItemId) && line.HasCell("TextId");
}

const ItemTableRow* ItemTable::GetByTextId(std::string_view textId) {
    static MadeOf<ItemTable, NameMap<const ItemTableRow*>> byTextId([] {
        NameMap<const ItemTableRow*> rows;
        // If several rows share a text id, the last one stays.
        for (const ItemTableRow* row : GetAllRows())
            if (!row->TextId.empty()) rows[row->TextId] = row;
        return rows;
    });
    auto found = byTextId->find(textId);
    return found == byTextId->end() ? nullptr : found->second;
}

std::string ItemTable::GetWeaponId(int itemId) {
    const ItemTableRow* row = Get(itemId);
    return row ? row->WeaponId : "";
}

int ItemTable::GetWeaponId(std::string_view weaponId) {
    static MadeOf<ItemTable, NameMap<int>> byWeaponId([] {
        NameMap<int> items;
        for (const ItemTableRow* row : EnumerateRows())
            if (!row->WeaponId.empty()) items.try_emplace(row->WeaponId, row->ItemId);
        return items;
    });
    auto found = byWeaponId->find(Utf8::Trim(weaponId));
    return found == byWeaponId->end() ? 0 : found->second;
}

std::string ItemTable::GetLocalizedNameByItemId(int itemId) {
    if (itemId <= 0) return "";
    if (const ItemTableRow* row = Get(itemId)) {
        // A text id settles the matter: if the language table lacks it, the text id itself is
        // returned and the description isn't tried.
        if (!row->TextId.empty()) return LanguageTable::Get(row->TextId);
        if (!row->TextDesc.empty()) return LanguageTable::Get(row->TextDesc);
        if (!row->Description.empty()) return row->Description;
    }
    return std::to_string(itemId);
}

std::vector<int> ItemTable::ParseFunctionValueDropPoolIds(std::string_view functionValue) {
    std::vector<int> ids = ParseInts(functionValue);
    // Ids of pools start at 1, so 0 and negative numbers are dropped.
    std::erase_if(ids, [](int id) { return id <= 0; });
    return ids;
}

std::optional<int> ItemTable::TryGetChestInfoConfigId(const ItemTableRow* row) {
    if (!row || row->BigType != BigType::ChestBox || row->CfgId <= 0) return std::nullopt;
    return row->CfgId;
}

}
