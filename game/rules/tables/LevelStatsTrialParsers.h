#pragma once

#include <optional>
#include <string_view>

namespace Tolvane {

// The cells of LevelStatsTable that offer a weapon for one level. Each answers nothing for a cell that is blank or
// wrong.

// "20050401+1+2": the weapon as an item or by its own id, how many, and the level it is shown with.
class LevelStatsTrialItemParser {
public:
    struct Offer {
        int itemId = 0, count = 0, displayLevel = 0;
    };
    static std::optional<Offer> TryParse(std::string_view raw);
    static std::optional<int> TryResolveWeaponItemId(std::string_view token);
};

// "309+1010+1500": an attribute, and how far its value fills a bar.
class LevelStatsTrialValueParser {
public:
    struct Value {
        int attributeIndexId = 0, currentValue = 0, denominator = 0;
    };
    static std::optional<Value> TryParse(std::string_view raw);
};

// "5+1+502": where the shop sells the weapon.
class LevelStatsTrialItemGoodsParser {
public:
    struct Goods {
        int shopId = 0, subId = 0, goodsId = 0;
    };
    static std::optional<Goods> TryParse(std::string_view raw);
};

}
