#include "game/rules/shop/DailyDeals.h"

#include <algorithm>

#include "game/rules/inventory/WeightedPick.h"

namespace Tolvane {

namespace {

ShopItemConfigTable::Rows GroupOf(int slot) {
    constexpr int groups[DailyDeals::CardCount] = {1, 2, 2, 3};
    return ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::DailyMustBuys, groups[slot - 1]);
}

// All of them when nothing else is left.
ShopItemConfigTable::Rows Without(const std::vector<int>& items, const ShopItemConfigTable::Rows& rows) {
    ShopItemConfigTable::Rows others = rows;
    std::erase_if(others, [&](const auto* row) { return std::ranges::count(items, row->Goods().itemId) > 0; });
    return others.empty() ? rows : others;
}

}

int DailyDeals::PickDailyRowGoodsIdForCardSlot(int slot, int otherwise, const std::vector<int>& shownItems,
                                               const std::vector<int>& lastItems) {
    ShopItemConfigTable::Rows rows = Without(lastItems, Without(shownItems, GroupOf(slot)));
    if (rows.empty()) return otherwise;
    auto picked = PickWeighted(rows, [](const auto* row) { return row->IsRandomGoods ? row->Weight : 0; });
    return picked == rows.end() ? rows[0]->GoodsId : (*picked)->GoodsId;
}

const ShopItemConfigRow* DailyDeals::GetRow(int slot, int goodsId) {
    ShopItemConfigTable::Rows rows = GroupOf(slot);
    if (rows.empty()) return nullptr;
    auto found = std::ranges::find(rows, goodsId, &ShopItemConfigRow::GoodsId);
    return found == rows.end() ? rows[0] : *found;
}

}
