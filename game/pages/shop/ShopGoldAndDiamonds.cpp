/*
 * Sells coins and diamonds, one card for each table row, found by its order from 1. The first coin
 * card is a gift that GoldCard01Claimed closes once taken; the other coin cards and the diamond
 * cards go through ShopCheckout::TryBuy. Diamonds may be doubled at the first purchase: IsDoubled
 * decides this both for what the card shows and for what CompleteDiamondOffer gives, so the two
 * agree as long as the save does not change in between.
 */
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Null if the table has no row for this order; the callers then skip the reward or do nothing on a
// click.
const ShopItemConfigRow* GetGoldRow(int order) {
    return ShopItemConfigTable::GetByShopAndOrder(ShopId::GoldCoinDiscount, order);
}
const ShopItemConfigRow* GetDiamondRow(int order) {
    return ShopItemConfigTable::GetByShopAndOrder(ShopId::DiamondDiscount, order);
}

// The bigger the offer, the more diamonds are seen: 5, 9, 13, 17, 21, 25.
int GetDiamondDiscountFlyIconCount(int order) { return 1 + 4 * order; }

}

void ShoppingMenuFeatureController::InitCurrencies() {
    // The first card gets a handler of its own because it is claimed and not bought, so the paid
    // loop starts at 2.
    currencies.goldCards[0]->BuyButton().Clicked.Add(this, &ShoppingMenuFeatureController::OnGoldCard01Clicked);
    for (int order = 2; order <= static_cast<int>(currencies.goldCards.size()); ++order)
        currencies.goldCards[order - 1]->BuyButton().Clicked.Add(this, [this, order] { OnGoldCardPurchase(order); });
    for (int order = 1; order <= static_cast<int>(currencies.diamondCards.size()); ++order)
        currencies.diamondCards[order - 1]->BuyButton().Clicked.Add(this,
                                                                    [this, order] { OnDiamondCardClicked(order); });
}

// ---- coins: the first card is free, once in a cycle ----

void ShoppingMenuFeatureController::RefreshGoldSection() {
    for (int order = 1; order <= static_cast<int>(currencies.goldCards.size()); ++order) {
        ShopCard& card = *currencies.goldCards[order - 1];
        const ShopItemConfigRow* row = GetGoldRow(order);
        if (row) card.ApplyReward(*row);
        // The first card is left out: its text is either "free" or the time left, and
        // RefreshGoldTimersOnly writes it.
        if (row && order > 1) card.Price().Show(row->Price());
        // Only the first card can be marked as taken; the others may be bought again and again.
        card.SetState(order == 1 && Save().GoldCard01Claimed, row);
    }
    RefreshGoldTimersOnly();
}

// Can run alone to move the countdown on without drawing the rewards again.
void ShoppingMenuFeatureController::RefreshGoldTimersOnly() {
    currencies.goldCards[0]->Price().Show(Save().GoldCard01Claimed ? TimeLeftInCycle()
                                                                   : LanguageTable::Get("ui_shop_free"));
}

void ShoppingMenuFeatureController::OnGoldCard01Clicked() {
    EnsureCycleState();
    const ShopItemConfigRow* row = GetGoldRow(1);
    // The claim is tested after EnsureCycleState, which may have changed it, and before anything
    // is given, so a second click in the same cycle brings nothing.
    if (!row || Save().GoldCard01Claimed) return;
    ShopGoods goods{.item = row->Goods(), .start = &currencies.goldCards[0]->Picture()};
    // Without room the gift stays unclaimed and can be taken later.
    if (!ShopCheckout::CanReceive(goods)) return;
    ShopCheckout::Receive(goods);
    Save().GoldCard01Claimed = true;
    EndClaim();
}

void ShoppingMenuFeatureController::OnGoldCardPurchase(int order) {
    const ShopItemConfigRow* row = GetGoldRow(order);
    if (!row) return;
    // No flag is kept for these cards, so the common EndPurchase is enough as the last step.
    ShopCheckout::TryBuy({.item = row->Goods(), .start = &currencies.goldCards[order - 1]->Picture()}, row->Price(),
                         &EndPurchase);
}

// ---- diamonds: some give twice as much the first time ----

bool ShoppingMenuFeatureController::IsDoubled(const ShopItemConfigRow& row) {
    // Orders count from 1 and the flags from 0: the row with order 3 looks at entry 2. A row
    // without FirstBuyDouble does not touch the flags at all.
    return row.FirstBuyDouble && !Save().DiamondFirstObtained[row.Order - 1];
}

void ShoppingMenuFeatureController::RefreshDiamondSection() {
    for (int order = 1; order <= static_cast<int>(currencies.diamondCards.size()); ++order) {
        const ShopItemConfigRow* row = GetDiamondRow(order);
        ShopCard& card = *currencies.diamondCards[order - 1];
        // Set before the row is tested, so that a card without a row is given its state too before
        // the loop moves on.
        card.SetState(false, row);
        if (!row) continue;
        // The card shows the doubled reward only until the flag of this order is set; the next
        // redraw shows the plain one.
        card.ApplyReward(*row, IsDoubled(*row));
        card.Price().Show(row->Price());
    }
}

void ShoppingMenuFeatureController::OnDiamondCardClicked(int order) {
    const ShopItemConfigRow* row = GetDiamondRow(order);
    if (!row) return;
    ShopGoods goods{.item = row->Goods(),
                    .paySku = row->PaySKU,
                    .start = &currencies.diamondCards[order - 1]->Picture(),
                    .iconCount = GetDiamondDiscountFlyIconCount(order)};
    // The copy is taken before the giver is assigned, so it carries none. CompleteDiamondOffer
    // therefore hands plain goods to Receive and not a callback that would lead back to itself.
    // Whether the amount is doubled is decided when the giver runs, not at the click.
    goods.giver = [row, given = goods] { CompleteDiamondOffer(*row, given); };
    ShopCheckout::TryBuy(goods, row->Price(), &EndPurchase);
}

// The goods come by value, so doubling changes just this copy. With an amount of 100 the first
// purchase gives 200 and sets the flag, the next one gives 100.
void ShoppingMenuFeatureController::CompleteDiamondOffer(const ShopItemConfigRow& row, ShopGoods goods) {
    if (IsDoubled(row)) {
        goods.item.amount *= 2;
        Save().DiamondFirstObtained[row.Order - 1] = true;
    }
    ShopCheckout::Receive(goods);
}

}
