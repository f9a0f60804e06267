#pragma once

#include <optional>

#include "game/rules/tables/Table.h"

namespace Tolvane {

// "10000002+25": so many pieces of an item, as goods or as a price.
struct ItemAmount {
    int itemId = 0, amount = 0;
    bool IsSomething() const { return itemId > 0 && amount > 0; }
};

enum class ShopId {
    DailyMustBuys = 1,
    TreasureBox = 2,
    GoldCoinDiscount = 3,
    DiamondDiscount = 4,
    WeaponPurchase = 5,
    NoAds = 6,
};

struct ShopItemConfigRow {
    int ShopId = 0;
    int GoodsId = 0;  // unique within a shop; saves hold it
    int Order = 0;    // of a fixed card
    int SubId = 0;    // group of daily deals, or place of a weapon offer
    bool IsRandomGoods = false;
    int Weight = 0;
    std::string ItemConfig;  // what it gives
    bool ItemShow = true;    // with the item's own picture instead of the card's
    bool IsUse = false;      // a parcel that is opened at once
    bool IsAd = false;       // had for advertisements instead of a price
    int NeedAd = 0;
    int DayAdTimes = 0;  // how often an advertisement earns it in one cycle
    int AdCd = 0;        // seconds between two of them
    bool IsCash = false;
    std::string GoodsPrice;
    std::string PaySKU;  // row of PaySkuTable
    bool FirstBuyDouble = false;

    ItemAmount Goods() const;
    ItemAmount Price() const;

    static constexpr TableFormat Format{"ShopItemConfigTable", "ShopItemConfig", {"ShopId"}};
    int Key() const { return GoodsId; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(ShopItemConfigRow, (),
                         (ShopId, GoodsId, Order, SubId, IsRandomGoods, Weight, ItemConfig, ItemShow, IsUse, IsAd,
                          NeedAd, DayAdTimes, AdCd, IsCash, GoodsPrice, PaySKU, FirstBuyDouble),
                         (), ())
};

// Everything the shop offers. Rows of a shop come in the order of their Order, SubId and GoodsId.
class ShopItemConfigTable : public Table<ShopItemConfigRow> {
public:
    using Rows = std::vector<const ShopItemConfigRow*>;
    static Rows GetRowsByShopId(ShopId shop);
    static Rows GetRowsByShopAndSubId(ShopId shop, int subId);
    static const ShopItemConfigRow* GetByShopAndOrder(ShopId shop, int order);
    static const ShopItemConfigRow* GetRowByShopAndGoodsId(ShopId shop, int goodsId);
    static const ShopItemConfigRow* GetRowByPaySku(std::string_view key);
    // Of goods that may lie in another group than the one named; 0 when there are none.
    static int GetItemIdFromShopGoods(ShopId shop, int subId, int goodsId);

    static std::optional<ItemAmount> TryParseItemAmount(std::string_view text);
    // "10000002" alone has its item, too.
    static std::optional<int> TryParseItemConfigLeadingItemId(std::string_view text);
    // Nothing for a text that is none.
    static ItemAmount ParseItemAmount(std::string_view text) { return TryParseItemAmount(text).value_or(ItemAmount()); }
};

}
