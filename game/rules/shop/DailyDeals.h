#pragma once

#include "game/rules/shop/ShopItemConfigTable.h"

namespace Tolvane {

// Which goods the four cards of the daily deals show. The second and the third draw from the same group.
class DailyDeals {
public:
    static constexpr int CardCount = 4;

    // By chance, but nothing that another card shows while there is something else, and then nothing that was there
    // last. Without any goods it stays as it is.
    static int PickDailyRowGoodsIdForCardSlot(int slot, int otherwise, const std::vector<int>& shownItems = {},
                                              const std::vector<int>& lastItems = {});
    // What a card shows: the goods that were picked, else the first of its group; empty without any.
    static const ShopItemConfigRow* GetRow(int slot, int goodsId);
};

}
