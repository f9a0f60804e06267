/*
 * Reads the rows of the monthly cards, whose list cells are brought to one kind of semicolon
 * before they are split.
 */
#include "game/rules/shop/MonthlyCardTable.h"

#include "game/rules/tables/CellLists.h"

namespace Tolvane {

namespace {

// Some type the Chinese semicolon.
std::string ListIn(const CsvTableReader& line, std::string_view column) {
    constexpr std::string_view WideSemicolon = "；";
    std::string cell(line.GetCell(column));
    // The wide sign takes several bytes, so it is replaced as a string. The loop ends because the
    // replacement never contains it.
    for (std::size_t place; (place = cell.find(WideSemicolon)) != cell.npos;)
        cell.replace(place, WideSemicolon.size(), ";");
    return cell;
}

std::vector<ItemAmount> ParseItems(const std::string& cell) {
    std::vector<ItemAmount> items;
    for (std::string_view entry : Split(cell, ';'))
        if (ItemAmount item = ShopItemConfigTable::ParseItemAmount(entry); item.IsSomething()) items.push_back(item);
    return items;
}

}

bool MonthlyCardConfigRow::Read(const CsvTableReader& line) {
    Id = line.GetInt("ID");
    CardName = line.GetCell("CardName");
    // Kept in a local because the split pieces are views into it. Empty texts are not filtered
    // out, since each belongs to a privilege by its place.
    std::string texts = ListIn(line, "PrivilegeText");
    for (std::string_view text : Split(texts, ';')) PrivilegeText.emplace_back(text);
    BuyItemConfig = ParseItems(ListIn(line, "BuyItemConfig"));
    DailyReward = ParseItems(ListIn(line, "DailyReward"));
    PrivilegeId = ParseInts(ListIn(line, "PrivilegeId"));
    std::erase_if(PrivilegeId, [](int id) { return id <= 0; });
    // Comes after the filter, so a cell holding only "0" also gets the full set.
    if (PrivilegeId.empty()) PrivilegeId = {90001, 90002, 90003};
    CardTime = line.GetInt("CardTime");
    BuyMax = line.GetInt("BuyMax");
    GoodsPrice = line.GetCell("GoodsPrice");
    PaySKU = line.GetCell("PaySKU");
    ItemShow = line.GetFlag("ItemShow");
    // A row without a positive id is refused.
    return Id > 0;
}

}
