/*
 * Checks the shop rules against small tables that the tests write themselves: looking up goods,
 * drawing deals, describing a monthly pass and showing store prices. A test that needs tables
 * hands its CSV text to StartWith, which stores it and only then runs the base set-up. After that
 * the rules are asked through static functions. The price test also plays the store's part by
 * raising the event that carries its answer.
 */
#include <gmock/gmock.h>

#include "game/rules/shop/DailyDeals.h"
#include "game/rules/shop/PaySkuPriceService.h"
#include "game/rules/shop/ShoppingMenuSave.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;

namespace {

class ShopRulesTest : public GameTest {
protected:
    // Left empty so that the base set-up waits until the test has written its table; StartWith
    // runs it. A test that doesn't call StartWith goes without the base set-up.
    void SetUp() override {}
    // Write further tables before this call, as the base set-up runs within it.
    void StartWith(const std::string& table, std::string_view text) {
        WriteTable(table, text);
        GameTest::SetUp();
    }
    static std::vector<int> IdsOf(const ShopItemConfigTable::Rows& rows) {
        std::vector<int> ids;
        for (const ShopItemConfigRow* row : rows) ids.push_back(row->GoodsId);
        return ids;
    }
};

}

TEST_F(ShopRulesTest, GoodsLieInTheirShopsInOrder) {
    // Goods 11 and 12 share Order 1 and 12 is listed first, yet 11 is expected in front: the order
    // counts first, then the goods id. The rows of shop 0 and shop x must not turn up in shop 1.
    StartWith(
        "ShopItemConfig",
        "ShopId,GoodsId,Order,SubId,ItemConfig,ItemShow,DayAdTimes\n"
        "1,13,2,1,7+1,,-3\n1,12,1,2,8+1,1,2\n1,11,1,2,9+1,1,2\n0,14,1,1,7+1\nx,15,1,1,7+1\n2,11,1,1,5+1\n2,12,1,1,6\n");
    EXPECT_THAT(IdsOf(ShopItemConfigTable::GetRowsByShopId(ShopId::DailyMustBuys)), ElementsAre(11, 12, 13));
    EXPECT_THAT(IdsOf(ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::DailyMustBuys, 2)), ElementsAre(11, 12));
    const ShopItemConfigRow* row = ShopItemConfigTable::GetRowByShopAndGoodsId(ShopId::DailyMustBuys, 13);
    ASSERT_TRUE(row);
    EXPECT_FALSE(row->ItemShow);
    // The cell holds -3; a negative count is read as 0.
    EXPECT_EQ(row->DayAdTimes, 0);
    // Also when the goods lie in another group than the one that is named.
    EXPECT_EQ(ShopItemConfigTable::GetItemIdFromShopGoods(ShopId::DailyMustBuys, 2, 13), 7);
    // Goods 13 aren't in this shop, so the answer is 0. The fallback crosses groups but not shops.
    EXPECT_EQ(ShopItemConfigTable::GetItemIdFromShopGoods(ShopId::TreasureBox, 1, 13), 0);
    EXPECT_EQ(ShopItemConfigTable::GetItemIdFromShopGoods(ShopId::TreasureBox, 1, 12), 6) << "without an amount";
}

TEST_F(ShopRulesTest, AmountsAreAnItemAndANumber) {
    EXPECT_EQ(ShopItemConfigTable::ParseItemAmount(" 10000001 + 500 ").amount, 500);
    // Exactly two numbers are needed. The bare "10000001" fails here, though
    // GetItemIdFromShopGoods accepts a bare "6" as an item id.
    for (const char* text : {"", "+500", "10000001+", "10000001", "10000001+5+5", "a+b"})
        EXPECT_FALSE(ShopItemConfigTable::TryParseItemAmount(text)) << text;
}

TEST_F(ShopRulesTest, DealsAreDrawnByWeight) {
    StartWith("ShopItemConfig",
              "ShopId,GoodsId,SubId,IsRandomGoods,Weight,ItemConfig\n"
              "1,11,1,0,9,5+1\n1,12,1,1,0,5+1\n1,13,1,1,3,6+1\n"  // only the last can be drawn
              "1,21,2,1,0,7+1\n1,22,2,1,0,8+1\n");
    // One draw could hit 13 by luck, so it is repeated. Goods 11 aren't random and 12 weigh 0,
    // which leaves 13.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(DailyDeals::PickDailyRowGoodsIdForCardSlot(1, 0), 13);
    // Both goods of group 2 weigh 0, so no weight can decide and the first is taken. Slot 3 draws
    // from group 2: slot and group numbers differ.
    EXPECT_EQ(DailyDeals::PickDailyRowGoodsIdForCardSlot(3, 0), 21);
    EXPECT_EQ(DailyDeals::PickDailyRowGoodsIdForCardSlot(4, 7), 7) << "without goods it stays";
    // Unknown goods fall back to the first row of the slot's group, even one that isn't drawn at
    // random.
    EXPECT_EQ(DailyDeals::GetRow(1, 99)->GoodsId, 11);
    EXPECT_FALSE(DailyDeals::GetRow(4, 7));
}

TEST_F(ShopRulesTest, APassTellsWhatItIsGoodFor) {
    WriteTable("PrivilegeTable", "ID,Description,Type,Value\n1,fast,2,5000\n2,cheap,3,5000\n");
    // PrivilegeText goes by position: its empty first piece lets the description "fast" stand, the
    // second replaces "cheap". Privilege 3 has neither a text nor a row.
    StartWith("MonthlyCardTable",
              "ID,BuyItemConfig,PrivilegeText,PrivilegeId,CardTime\n"
              "90000001,10000002+300,;cheaper for {0} days,1;2;3,30\n");
    std::string told;
    for (const auto& entry : VipMonthlyCard::BuildVipPrivilegeEntries())
        told += fmt::format("{} '{}' {}, ", entry.PrivilegeId, entry.Text, entry.RewardItemId);
    EXPECT_EQ(told, "1 'fast' 10000002, 2 'cheaper for {0} days' 0, 3 '' 0, ");
    // Only here is {0} filled, with the CardTime of 30, and the entry without text adds no line.
    EXPECT_EQ(VipMonthlyCard::GetMonthlyCardPrivilegeText(), "fast\ncheaper for 30 days");
}

TEST_F(ShopRulesTest, APassForNoDaysIsHeldByNobody) {
    StartWith("MonthlyCardTable", "ID,CardTime\n90000001,0");
    // The end lies far ahead, so only the CardTime of 0 can bring the remaining days to 0.
    ShoppingMenuSave::Get().VipActiveEndUtcTicks = 2 * Clock::UtcTicks();  // bought when it had some
    EXPECT_EQ(VipMonthlyCard::GetVipRemainingDays(), 0);
}

TEST_F(ShopRulesTest, AStoreTellsItsOwnPrices) {
    StartWith("PaySku",
              "PaySKU,type,ChannelSKUID,Price\nGems_1,1,,$4.99\ngems_2,1,store.two,\ngems_1,1,,$4.99\nsub,2\n");
    PaySkuPriceService::StartBootstrap(HalvaneBridge::EnsureExists());
    EXPECT_EQ(PaySkuPriceService::GetDisplayPrice(" gems_1 "), "$4.99");
    HalvaneBridge::GoodsDetailResult answer;
    answer.Success = true;
    answer.Products.resize(2);
    answer.Products[0].ProductId = "gems_1";
    answer.Products[0].Price = "US$1,299.00";
    answer.Products[1].ProductId = "store.two";
    answer.Products[1].Price = "US$2";
    // Until this event the table's price is shown. The answer names gems_2 by its ChannelSKUID,
    // store.two, and must still reach it.
    HalvaneBridge::OnGoodsDetailLoaded.Raise(answer);
    EXPECT_EQ(PaySkuPriceService::GetDisplayPrice("gems_1"), "US$1,299.00");
    EXPECT_EQ(PaySkuPriceService::GetDisplayPrice("gems_2"), "US$2");
    // The currency sign and the thousands comma are dropped: "US$1,299.00" becomes 1299.
    EXPECT_EQ(PaySkuPriceService::TryGetPriceInfo("gems_1")->price, 1299);
    EXPECT_EQ(PaySkuPriceService::ResolveCashDisplayPrice("nothing", " 120 "), "120");
    EXPECT_FALSE(PaySkuPriceService::TryGetPriceInfo("nothing"));
    // Starting again forgets the store's answer, so the table's price returns.
    PaySkuPriceService::StartBootstrap(HalvaneBridge::EnsureExists());
    EXPECT_EQ(PaySkuPriceService::GetDisplayPrice("gems_1"), "$4.99");
}

}
