/*
 * Reads the rows of the shop and finds them by shop, group, place, goods number or payment key.
 * Searches within a shop start from one cached map of sorted rows, of which GetRowsByShopId hands
 * out a copy, so a caller may filter its list without harming the map. The search by payment key
 * goes over the whole table instead.
 */
#include "game/rules/shop/ShopItemConfigTable.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "engine/core/Utf8.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

namespace {

auto Place(const ShopItemConfigRow* row) { return std::tuple(row->Order, row->SubId, row->GoodsId); }

// When several rows fit, the one that comes first by Order, then SubId, then GoodsId wins; nullptr
// when none does.
template <class Condition>
const ShopItemConfigRow* FindFirst(ShopId shop, Condition fits) {
    ShopItemConfigTable::Rows rows = ShopItemConfigTable::GetRowsByShopId(shop);
    auto found = std::ranges::find_if(rows, fits);
    return found == rows.end() ? nullptr : *found;
}

}

bool ShopItemConfigRow::Read(const CsvTableReader& line) {
    // An empty cell means no, a missing column yes.
    ItemShow = !line.HasColumn("ItemShow");
    ReadColumns(line, *this);
    // Negative counts are raised to 0, so an AdCd of -5 means no wait.
    for (int* count : {&Weight, &NeedAd, &DayAdTimes, &AdCd}) *count = std::max(*count, 0);
    return ShopId > 0;
}

ItemAmount ShopItemConfigRow::Goods() const { return ShopItemConfigTable::ParseItemAmount(ItemConfig); }
ItemAmount ShopItemConfigRow::Price() const { return ShopItemConfigTable::ParseItemAmount(GoodsPrice); }

ShopItemConfigTable::Rows ShopItemConfigTable::GetRowsByShopId(ShopId shop) {
    static MadeOf<ShopItemConfigTable, std::map<int, Rows>> byShop([] {
        std::map<int, Rows> shops;
        for (const ShopItemConfigRow* row : GetAllRows()) shops[row->ShopId].push_back(row);
        // Stable, so rows that agree in all three numbers keep their order from the table.
        for (auto& [id, rows] : shops) std::ranges::stable_sort(rows, {}, &Place);
        return shops;
    });
    // Looked up with find, since [] would add an empty entry to the shared map for an unknown
    // shop.
    auto found = byShop->find(static_cast<int>(shop));
    return found == byShop->end() ? Rows() : found->second;
}

ShopItemConfigTable::Rows ShopItemConfigTable::GetRowsByShopAndSubId(ShopId shop, int subId) {
    Rows rows = GetRowsByShopId(shop);
    std::erase_if(rows, [&](const ShopItemConfigRow* row) { return row->SubId != subId; });
    return rows;
}

const ShopItemConfigRow* ShopItemConfigTable::GetByShopAndOrder(ShopId shop, int order) {
    return FindFirst(shop, [&](const ShopItemConfigRow* row) { return row->Order == order; });
}

const ShopItemConfigRow* ShopItemConfigTable::GetRowByShopAndGoodsId(ShopId shop, int goodsId) {
    // Saves hold 0 or -1 where no goods are chosen or they are used up; the check keeps these from
    // matching a row.
    return FindFirst(shop, [&](const ShopItemConfigRow* row) { return goodsId > 0 && row->GoodsId == goodsId; });
}

const ShopItemConfigRow* ShopItemConfigTable::GetRowByPaySku(std::string_view key) {
    key = Utf8::Trim(key);
    // Otherwise an empty key would match the first row that has no PaySKU.
    if (key.empty()) return nullptr;
    auto found =
        std::ranges::find_if(GetAllRows(), [&](const auto* row) { return EqualsIgnoringCase(row->PaySKU, key); });
    return found == GetAllRows().end() ? nullptr : *found;
}

int ShopItemConfigTable::GetItemIdFromShopGoods(ShopId shop, int subId, int goodsId) {
    auto itemOf = [](const ShopItemConfigRow* row) {
        return TryParseItemConfigLeadingItemId(row->ItemConfig).value_or(0);
    };
    auto gives = [&](const ShopItemConfigRow* row) { return row->GoodsId == goodsId && itemOf(row) > 0; };
    const ShopItemConfigRow* row =
        FindFirst(shop, [&](const auto* each) { return each->SubId == subId && gives(each); });
    // The group goes first, then the whole shop. Rows whose ItemConfig names no item are passed
    // over in both rounds.
    if (!row) row = FindFirst(shop, gives);
    return row ? itemOf(row) : 0;
}

std::optional<int> ShopItemConfigTable::TryParseItemConfigLeadingItemId(std::string_view text) {
    int itemId = 0;
    // Without a '+' find gives npos and substr takes the whole text, so "10000002" and
    // "10000002+25" both give 10000002.
    bool isNumber = ParseText(Utf8::Trim(text.substr(0, text.find('+'))), itemId);
    return isNumber ? std::optional(itemId) : std::nullopt;
}

std::optional<ItemAmount> ShopItemConfigTable::TryParseItemAmount(std::string_view text) {
    auto pair = ParsePair(text);
    return pair ? std::optional(ItemAmount{pair->first, pair->second}) : std::nullopt;
}

}
