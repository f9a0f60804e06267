#pragma once

#include "game/rules/shop/ShopItemConfigTable.h"

namespace Tolvane {

struct MonthlyCardConfigRow {
    int Id = 0;
    std::string CardName;                    // text
    std::vector<std::string> PrivilegeText;  // in place of what PrivilegeTable says, by place
    std::vector<ItemAmount> BuyItemConfig;   // given with the first claim
    std::vector<ItemAmount> DailyReward;     // given with every later one
    std::vector<int> PrivilegeId;            // see PlayerPrivilegeService; all when none can be read
    int CardTime = 0;                        // days
    int BuyMax = 0;                          // while one is held; 0: any number
    std::string GoodsPrice, PaySKU;
    bool ItemShow = false;  // with the items' own pictures instead of the section's

    ItemAmount Price() const { return ShopItemConfigTable::ParseItemAmount(GoodsPrice); }

    static constexpr TableFormat Format{"MonthlyCardTable", "MonthlyCardTable", {"ID"}};
    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
};

class MonthlyCardTable : public Table<MonthlyCardConfigRow> {};

}
