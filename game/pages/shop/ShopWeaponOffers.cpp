/*
 * Offers weapons in three places, each going through its table rows one after the other until none
 * is left. The saved goods id holds the position: 0 means not chosen yet, -1 means all taken,
 * anything else names a row. Whether a weapon is paid for or earned by advertisements is told by
 * the row, and both ways meet in EndWeaponPurchase, which moves the place on to the next weapon. A
 * weapon borrowed in a won trial can stand in for the row's own item, without changing its price
 * or the advertisements needed.
 */
#include <fmt/format.h>

#include <algorithm>

#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The last place is the paid one, so loops that run below PaidSlot cover exactly the places with
// an advertisement counter.
constexpr int SlotCount = 3, PaidSlot = 3;
// Must differ from 0, which EnsureWeaponPurchaseGoodsInitialized takes as "not chosen yet" and
// would fill again.
constexpr int ExhaustedGoodsId = -1;

int& GoodsIdOf(int slot) {
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    int* ids[] = {&save.WeaponPurchaseGoodsId01, &save.WeaponPurchaseGoodsId02, &save.WeaponPurchaseGoodsId03};
    return *ids[slot - 1];
}

// Places 1 and 2 have a counter and place 3 has none; any slot other than 1 is given the second
// counter.
int& AdsWatchedFor(int slot) {
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    return slot == 1 ? save.WeaponPurchaseAdWatched01 : save.WeaponPurchaseAdWatched02;
}

ShopItemConfigTable::Rows RowsOf(int slot) {
    return ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::WeaponPurchase, slot);
}

// Empty when all weapons of this place are taken.
const ShopItemConfigRow* GetWeaponPurchaseCurrentRow(int slot) {
    ShopItemConfigTable::Rows rows = RowsOf(slot);
    // An exhausted place is told apart from an id that is not in the table: the first gives null,
    // the second falls back to the first row below. So null with rows present means sold out.
    if (rows.empty() || GoodsIdOf(slot) == ExhaustedGoodsId) return nullptr;
    auto row = std::ranges::find(rows, GoodsIdOf(slot), &ShopItemConfigRow::GoodsId);
    return row == rows.end() ? rows.front() : *row;
}

// The place counts from 0. With three rows, 2 chooses the last one and 3 marks the slot as
// exhausted; a slot without rows is exhausted at once.
void SetWeaponPurchaseGoods(int slot, std::size_t place) {
    ShopItemConfigTable::Rows rows = RowsOf(slot);
    GoodsIdOf(slot) = place < rows.size() ? rows[place]->GoodsId : ExhaustedGoodsId;
    // The flag for the paid place is derived from the id, so it is set and cleared here together
    // with it. The other places start the new weapon with no advertisements watched.
    if (slot == PaidSlot) ShoppingMenuSave::Get().WeaponPurchase03SoldOut = GoodsIdOf(slot) == ExhaustedGoodsId;
    else AdsWatchedFor(slot) = 0;
}

void AdvanceWeaponPurchaseGoodsIdAfterPurchase(int slot) {
    ShopItemConfigTable::Rows rows = RowsOf(slot);
    auto row = std::ranges::find(rows, GoodsIdOf(slot), &ShopItemConfigRow::GoodsId);
    SetWeaponPurchaseGoods(slot, row == rows.end() ? 0 : static_cast<std::size_t>(row - rows.begin()) + 1);
}

// NeedAd goes first if it is set: 3 with a DayAdTimes of 5 gives 3, while 0 gives 5.
int AdsNeededFor(const ShopItemConfigRow& row) { return row.NeedAd > 0 ? row.NeedAd : row.DayAdTimes; }

// At least 1, whatever the player's level is.
int GetWeaponPurchaseGrantLevel() { return std::max(ExperienceController::CurrentLevel(), 1); }

// After a run with a borrowed weapon its place offers that one; 0 otherwise.
int TriedWeaponAt(int slot) {
    const LevelSave& campaign = LevelSave::Get();
    return campaign.TrialVictoryWeaponPurchaseSubId == slot ? campaign.TrialVictoryRewardItemId : 0;
}

ShopGoods GoodsAt(int slot, const ShopItemConfigRow& row) {
    ItemAmount item = row.Goods();
    // Only the item is replaced, with an amount of at least 1. Price, advertisements and the step
    // to the next weapon still follow the row.
    if (int tried = TriedWeaponAt(slot); tried > 0) item = {tried, std::max(item.amount, 1)};
    return {.item = item, .level = GetWeaponPurchaseGrantLevel()};
}

}

void ShoppingMenuFeatureController::InitWeaponOffers() {
    for (int slot = 1; slot <= SlotCount; ++slot) {
        weapons.cards[slot - 1]->BuyButton().Clicked.Add(this, [this, slot] { OnWeaponPurchaseCardClicked(slot); });
        weapons.cards[slot - 1]->LookButton().Clicked.Add(this, [this, slot] {
            // Uses GoodsAt like the purchase does, so the note shows the borrowed weapon where
            // that is what the player would get.
            if (const ShopItemConfigRow* row = GetWeaponPurchaseCurrentRow(slot)) note->Show(GoodsAt(slot, *row));
        });
    }
}

// ---- which weapons: one after the other, from the first again in every cycle ----

void ShoppingMenuFeatureController::RerollWeaponPurchaseGoods() {
    for (int slot = 1; slot <= SlotCount; ++slot) SetWeaponPurchaseGoods(slot, 0);
}

void ShoppingMenuFeatureController::EnsureWeaponPurchaseGoodsInitialized() {
    // Touches just the places still at 0. A sold-out place holds -1 and stays sold out until the
    // reroll.
    for (int slot = 1; slot <= SlotCount; ++slot)
        if (GoodsIdOf(slot) == 0) SetWeaponPurchaseGoods(slot, 0);
}

// ---- how they look ----

void ShoppingMenuFeatureController::RefreshWeaponPurchaseSection() {
    for (int slot = 1; slot <= SlotCount; ++slot) {
        ShopCard& card = *weapons.cards[slot - 1];
        const ShopItemConfigRow* row = GetWeaponPurchaseCurrentRow(slot);
        if (row) {
            card.ApplyReward(*row);
            // Drawn over the row's own reward, so it has to come second.
            if (int tried = TriedWeaponAt(slot); tried > 0) card.ApplyItem(tried);
            // Rows with advertisements show their progress instead, which
            // RefreshWeaponPurchaseTimersOnly writes.
            if (!row->IsAd) card.Price().Show(row->Price());
        } else {
            ShopItemConfigTable::Rows rows = RowsOf(slot);
            if (!rows.empty()) card.ApplyReward(*rows.back());  // what he had last, also when the page is a new one
            card.Price().Show(LanguageTable::Get("ui_shop_weapon_purchased"));
        }
        card.SetLevelText(row ? LanguageTable::Format("ui-level-short", GetWeaponPurchaseGrantLevel()) : "");
        card.SetState(!row, row);
    }
    RefreshWeaponPurchaseTimersOnly();
}

void ShoppingMenuFeatureController::RefreshWeaponPurchaseTimersOnly() {
    weapons.timeText->SetText(LanguageTable::Format("label_counts_reset_in", TimeLeftInCycle()));
    for (int slot = 1; slot < PaidSlot; ++slot) {
        const ShopItemConfigRow* row = GetWeaponPurchaseCurrentRow(slot);
        // A sold-out place is skipped, so the "purchased" text from the full redraw stays.
        if (!row || !row->IsAd) continue;
        bool isWatching = IsAdInProgress(WeaponAdSlot(slot));
        int needed = AdsNeededFor(*row);
        // Capped at the goal: with 2 needed and 3 counted it reads 2/2.
        std::string progress = fmt::format("{}/{}", std::min(AdsWatchedFor(slot), needed), needed);
        if (!RewardedAd::IsNeeded()) progress = LanguageTable::Get("ui_shop_free") + " " + progress;
        weapons.cards[slot - 1]->Price().Show(isWatching ? GetRewardedAdCountdownText(WeaponAdSlot(slot)) : progress,
                                              PriceTag::AdPicture);
        // Closed while its own advertisement runs; in between the card can be tapped for the next
        // one.
        weapons.cards[slot - 1]->SetState(false, !isWatching);
    }
}

// ---- what the player does ----

ShoppingMenuFeatureController::RewardedAdCountdownSlot ShoppingMenuFeatureController::WeaponAdSlot(int slot) {
    return slot == 1 ? RewardedAdCountdownSlot::WeaponPurchase01 : RewardedAdCountdownSlot::WeaponPurchase02;
}

void ShoppingMenuFeatureController::OnWeaponPurchaseCardClicked(int slot) {
    EnsureCycleState();
    // Read after EnsureCycleState, since that may have put another weapon in this place.
    const ShopItemConfigRow* row = GetWeaponPurchaseCurrentRow(slot);
    if (!row) return;
    ShopGoods goods = GoodsAt(slot, *row);
    // The remaining fields serve the paid way alone, so the advertisement way leaves before they
    // are set.
    if (row->IsAd) return WatchForWeapon(slot, *row, goods);
    goods.start = &weapons.cards[slot - 1]->Picture();
    goods.iconCount = 1;
    goods.singleIconHoldSeconds = 0.55f;
    goods.paySku = row->PaySKU;
    // The goods are captured by value, so the callback ends the purchase with the very weapon that
    // was on the card at the click.
    ShopCheckout::TryBuy(goods, row->Price(), [slot, goods] { EndWeaponPurchase(slot, goods); });
}

// There is room for the weapon before the first advertisement begins. Should it be gone after the last one, the weapon
// waits on its card.
void ShoppingMenuFeatureController::WatchForWeapon(int slot, const ShopItemConfigRow& row, const ShopGoods& goods) {
    int needed = AdsNeededFor(row);
    // A row that asks for no advertisements at all is not given away; the click does nothing.
    if (needed <= 0 || !ShopCheckout::CanReceive(goods)) return;
    auto receive = [slot, goods] {
        ShopCheckout::Receive(goods);
        EndWeaponPurchase(slot, goods);
    };
    // Enough were watched before but the weapon was not handed over: it is given now without
    // another advertisement.
    if (AdsWatchedFor(slot) >= needed) return receive();
    auto count = [this, slot, needed, receive] {
        // With 2 needed, the first advertisement raises the count to 1, which is saved so that it
        // outlasts the game's end, and the view is redrawn. The second raises it to 2 and gives
        // the weapon.
        if (++AdsWatchedFor(slot) >= needed) return receive();
        SaveController::Save(true);
        RefreshView();
    };
    StartRewardedAdFlow(WeaponAdSlot(slot), count,
                        slot == 1 ? EventAction::AdWeaponShopSlot1 : EventAction::AdWeaponShopSlot2);
}

void ShoppingMenuFeatureController::EndWeaponPurchase(int slot, const ShopGoods& goods) {
    // The order matters. The place moves on first, because clearing the lock redraws the section
    // and has to find the next weapon there. The lock has to go as well, or the borrowed weapon
    // would stand in for that next one too.
    AdvanceWeaponPurchaseGoodsIdAfterPurchase(slot);
    ClearTrialVictoryShopRewardLockAfterWeaponPurchase(slot);
    EndPurchaseOf(goods.item);
}

}
