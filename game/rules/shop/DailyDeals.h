#pragma once

#include "game/rules/shop/ShopItemConfigTable.h"

namespace Tolvane {

// Which goods the four cards of the daily deals show. The second and the third draw from the same group.
class DailyDeals {
public:
    static constexpr int CardCount = 4;

    // By chance, each card on its own. Without any goods it stays as it is.
    static int PickDailyRowGoodsIdForCardSlot(int slot, int otherwise);
    // What a card shows: the goods that were picked, else the first of its group; empty without any.
    static const ShopItemConfigRow* GetRow(int slot, int goodsId);
};

}
