/*
 * Runs the daily deals: slot 1 is a gift, free at first and then for an advertisement, and the
 * slots from 2 up are paid for. What is offered, claimed and bought lies in ShoppingMenuSave, and
 * the cards are redrawn from it. A click changes the save first and then ends in a redraw.
 * RefreshDailySection draws goods and prices and hands over to RefreshDailyTimersOnly, which draws
 * what changes with time. Slots count from 1, the card array from 0, hence the many "slot - 1".
 */
#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/shop/DailyDeals.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

ItemAmount RefreshPrice() {
    return ShopItemConfigTable::ParseItemAmount(GlobeTable::GetRawValue(GlobeTable::ShopRefreshPrice, ""));
}

// Returns a reference into the save, so an assignment to the result changes the saved id. Slot
// must be 1 to 4; DailyDeals::CardCount may not grow past 4 without another field here.
int& GoodsIdOf(ShoppingMenuSave& save, int slot) {
    int* ids[] = {&save.DailyCurrentGoodsIdWeaponCard01, &save.DailyCurrentGoodsIdWeaponCard02,
                  &save.DailyCurrentGoodsIdWeaponCard03, &save.DailyCurrentGoodsIdWeaponCard04};
    return *ids[slot - 1];
}

// The first card is given away.
bool& IsPurchased(ShoppingMenuSave& save, int slot) {
    // There is no flag for slot 1, so the index is shifted by two: slot 2 reads entry 0, slot 4
    // entry 2. Calling this with slot 1 would read before the array.
    bool* purchased[] = {&save.WeaponCard02Purchased, &save.WeaponCard03Purchased, &save.WeaponCard04Purchased};
    return *purchased[slot - 2];
}

// Looks the row up anew from the saved id at each call. The result can be null, and the callers
// test for that.
const ShopItemConfigRow* GetDailyCurrentRow(int slot) {
    return DailyDeals::GetRow(slot, GoodsIdOf(ShoppingMenuSave::Get(), slot));
}

}

void ShoppingMenuFeatureController::InitDailyDeals() {
    daily.refreshButton->Clicked.Add(this, &ShoppingMenuFeatureController::OnDailyRefreshClicked);
    daily.cards[0]->BuyButton().Clicked.Add(this, &ShoppingMenuFeatureController::OnDailyWeaponCard01Clicked);
    // The slot is captured by value, because the loop variable is gone when the click comes.
    for (int slot = 2; slot <= DailyDeals::CardCount; ++slot)
        daily.cards[slot - 1]->BuyButton().Clicked.Add(this, [this, slot] { OnDailyPaidCardClicked(slot); });
    // The row is looked up at the click and not here, so after a reroll the note shows the goods
    // that are on the card by then.
    for (int slot = 1; slot <= DailyDeals::CardCount; ++slot)
        daily.cards[slot - 1]->LookButton().Clicked.Add(this, [this, slot] {
            if (const ShopItemConfigRow* row = GetDailyCurrentRow(slot)) note->Show({.item = row->Goods()});
        });
}

// ---- which deals ----

void ShoppingMenuFeatureController::RerollDailyGoods(bool includeWeaponCard01) {
    // True also replaces the gift in slot 1, false leaves it alone. The flags of slots 2 and up
    // are cleared in both cases, or a new offer would still count as bought.
    ShoppingMenuSave& save = Save();
    for (int slot = includeWeaponCard01 ? 1 : 2; slot <= DailyDeals::CardCount; ++slot)
        GoodsIdOf(save, slot) = DailyDeals::PickDailyRowGoodsIdForCardSlot(slot, 0);
    for (int slot = 2; slot <= DailyDeals::CardCount; ++slot) IsPurchased(save, slot) = false;
    // Each card is another offer now. Whoever taps on for new deals gets them, as long as they are free.
    bool isNextFree = !includeWeaponCard01 && !RewardedAd::IsNeeded() && save.DailyRefreshAdsRemaining > 0;
    // The count was already lowered by the click that led here: with 1 advertisement left it is
    // now 0, so the next refresh is not free and the cards are not forgotten one by one.
    if (!isNextFree) return Sight::ForgetUntilPause(Object());
    for (const Ref<ShopCard>& card : daily.cards) Sight::ForgetUntilPause(card->Object());
    Sight::Forget(daily.refreshButton->Object());  // who taps twice looks once
}

void ShoppingMenuFeatureController::EnsureDailyGoodsInitialized() {
    // Fills just the slots whose id is 0 or below; a deal already chosen stays. The reference lets
    // the pick go straight into the save.
    for (int slot = 1; slot <= DailyDeals::CardCount; ++slot)
        if (int& goodsId = GoodsIdOf(Save(), slot); goodsId <= 0)
            goodsId = DailyDeals::PickDailyRowGoodsIdForCardSlot(slot, goodsId);
}

// ---- how they look ----

void ShoppingMenuFeatureController::RefreshDailySection() {
    for (int slot = 1; slot <= DailyDeals::CardCount; ++slot) {
        ShopCard& card = *daily.cards[slot - 1];
        const ShopItemConfigRow* row = GetDailyCurrentRow(slot);
        // Without a row the card keeps the picture it had, and SetState below gets a null row,
        // which counts as false.
        if (row) card.ApplyReward(*row);
        // The gift's price and state depend on time and are drawn by RefreshDailyTimersOnly at the
        // end.
        if (slot == 1) continue;
        bool isPurchased = IsPurchased(Save(), slot);
        // Bought comes before the price, so a card that was paid for no longer shows what it
        // costs.
        if (isPurchased) card.Price().Show(LanguageTable::Get("ui_shop_weapon_purchased"));
        else if (row) card.Price().Show(row->Price());
        card.SetState(isPurchased, row);
    }
    RefreshDailyTimersOnly();
}

void ShoppingMenuFeatureController::RefreshDailyTimersOnly() {
    const ShoppingMenuSave& save = Save();
    daily.countDownTimeText->SetText(TimeLeftInCycle());

    ShopCard& gift = *daily.cards[0];
    // Both parts are needed. The advertisement count is set to 1 by the free claim, so a count of
    // 0 before that claim does not mean the gift is used up.
    bool isUsedUp = save.WeaponCard01FreeClaimed && save.WeaponCard01RemainingAds <= 0;
    bool isWaiting = IsAdInProgress(RewardedAdCountdownSlot::WeaponCard01);
    bool isCooling = IsCooldownActive(save.WeaponCard01AdCooldownEndUtcTicks);
    // The order of the cases matters: an unclaimed gift shows as free whatever the counters say,
    // and a running advertisement shows its countdown before the remaining count is looked at.
    if (!save.WeaponCard01FreeClaimed) gift.Price().Show(LanguageTable::Get("ui_shop_free"));
    else if (isWaiting)
        gift.Price().Show(GetRewardedAdCountdownText(RewardedAdCountdownSlot::WeaponCard01), PriceTag::AdPicture);
    else if (isUsedUp || isCooling) gift.Price().Show(TimeLeftInCycle());
    else gift.Price().Show(FreeText(save.WeaponCard01RemainingAds), PriceTag::AdPicture);
    // Before the free claim neither a cooldown nor an advertisement closes the card; afterwards
    // either one does.
    gift.SetState(isUsedUp, !save.WeaponCard01FreeClaimed || (!isWaiting && !isCooling));

    bool isRefreshing = IsAdInProgress(RewardedAdCountdownSlot::DailyRefresh);
    // The button shows the countdown of a running advertisement, else how many are left, else the
    // price in items.
    if (isRefreshing)
        daily.refreshPrice->Show(GetRewardedAdCountdownText(RewardedAdCountdownSlot::DailyRefresh),
                                 PriceTag::AdPicture);
    else if (save.DailyRefreshAdsRemaining > 0)
        daily.refreshPrice->Show(LocalizedNumberFormatter::Format(save.DailyRefreshAdsRemaining), PriceTag::AdPicture);
    else daily.refreshPrice->Show(RefreshPrice());
    // Blocked just while an advertisement runs. With none left the button stays open, as the
    // refresh can still be paid for.
    daily.refreshButton->SetInteractable(!isRefreshing);
}

// ---- what the player does ----

void ShoppingMenuFeatureController::OnDailyRefreshClicked() {
    // Comes before the counter is read, so that whatever it changes in the save already holds for
    // the decision below.
    EnsureCycleState();
    // Both ways to a refresh, by price and by advertisement, end here. The new deals are saved
    // before they are shown.
    auto refresh = [this] {
        RerollDailyGoods(false);
        SaveController::Save(true);
        RefreshView();
        FloatTips::Show(LanguageTable::Get("text_shop_refreshed"));
    };
    if (Save().DailyRefreshAdsRemaining <= 0) {
        // The deals change only if the price could be spent; otherwise they stay as they were.
        if (ShopCheckout::TrySpendItemPrice(RefreshPrice())) refresh();
        return;
    }
    // Takes a copy of the refresh step, since this may run when the click handler has long
    // returned.
    auto refreshForAd = [refresh] {
        // Lowered before the reroll, because RerollDailyGoods reads this count to tell whether the
        // next refresh is free. The lower bound of 0 keeps the count from going negative.
        Save().DailyRefreshAdsRemaining = std::max(Save().DailyRefreshAdsRemaining - 1, 0);
        refresh();
    };
    StartRewardedAdFlow(RewardedAdCountdownSlot::DailyRefresh, refreshForAd, EventAction::AdShopDailyRefresh);
}

// The gift has two stages: the first click gives it at once and opens one claim by advertisement,
// a later click starts that advertisement.
void ShoppingMenuFeatureController::OnDailyWeaponCard01Clicked() {
    const ShopItemConfigRow* row = GetDailyCurrentRow(1);
    if (!row) return;
    ShopGoods goods{.item = row->Goods(), .start = &daily.cards[0]->Picture()};
    // Asked before either stage, so that no claim is used up and no advertisement begins for goods
    // that find no room.
    if (!ShopCheckout::CanReceive(goods)) return;
    if (!Save().WeaponCard01FreeClaimed) {
        ShopCheckout::Receive(goods);
        Save().WeaponCard01FreeClaimed = true;
        Save().WeaponCard01RemainingAds = 1;
        return EndClaim();
    }
    // The same conditions that close the card in RefreshDailyTimersOnly, tested again here because
    // the click is what counts.
    if (Save().WeaponCard01RemainingAds <= 0 || IsCooldownActive(Save().WeaponCard01AdCooldownEndUtcTicks)) return;
    // Goods and row are those of the click, even if the slot holds another id when the
    // advertisement ends. The row is kept as a pointer, so the table rows must stay in place until
    // then.
    auto receive = [goods, row] {
        ShopCheckout::Receive(goods);
        ShoppingMenuSave& save = Save();
        save.WeaponCard01RemainingAds = std::max(save.WeaponCard01RemainingAds - 1, 0);
        save.WeaponCard01AdCooldownEndUtcTicks = CooldownEnd(*row);
        // Set from the lowered count: the free claim left 1, this makes it 0, and so the flag
        // becomes true.
        save.WeaponCard01AdClaimed = save.WeaponCard01RemainingAds == 0;
        EndClaim();
    };
    StartRewardedAdFlow(RewardedAdCountdownSlot::WeaponCard01, receive, EventAction::AdShopDailyFirstFree);
}

void ShoppingMenuFeatureController::OnDailyPaidCardClicked(int slot) {
    const ShopItemConfigRow* row = GetDailyCurrentRow(slot);
    if (!row) return;
    // The flag is set in the callback handed to TryBuy and not before, and ahead of EndPurchaseOf,
    // so what follows the purchase already finds the slot marked as bought.
    ShopCheckout::TryBuy({.item = row->Goods(), .start = &daily.cards[slot - 1]->Picture()}, row->Price(), [slot, row] {
        IsPurchased(Save(), slot) = true;
        EndPurchaseOf(row->Goods());
    });
}

}
