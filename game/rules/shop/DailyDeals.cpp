/*
 * Maps each card to a group of shop rows, draws goods from it by weight, and later finds the row
 * for the drawn goods again.
 */
#include "game/rules/shop/DailyDeals.h"

#include <algorithm>

#include "game/rules/inventory/WeightedPick.h"

namespace Tolvane {

namespace {

ShopItemConfigTable::Rows GroupOf(int slot) {
    // Slots count from 1 to CardCount, hence the minus one: slot 3 reads groups[2], which is group
    // 2.
    constexpr int groups[DailyDeals::CardCount] = {1, 2, 2, 3};
    return ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::DailyMustBuys, groups[slot - 1]);
}

}

int DailyDeals::PickDailyRowGoodsIdForCardSlot(int slot, int otherwise) {
    ShopItemConfigTable::Rows rows = GroupOf(slot);
    if (rows.empty()) return otherwise;
    // Rows not meant for chance weigh 0; when nothing is drawn, the first row stands in.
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
