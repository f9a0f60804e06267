/*
 * Keeps the shop's cycle and clock running and has the sections drawn from what the save holds.
 * Both RefreshView and the tick pass through EnsureCycleState first, so a cycle that has run out
 * gives way to the next before its goods are drawn. Cycle state lies in ShoppingMenuSave and not
 * in the page. Purchases and claims end in SaveAndRefreshShop, which saves and then redraws the
 * shop if the scenes hold one.
 */
#include "game/pages/shop/ShoppingMenuFeatureController.h"

#include <fmt/format.h>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SaveController.h"
#include "game/services/SavedWait.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ShoppingMenuFeatureController)

namespace {

constexpr int UsualCycleSeconds = 28800, UsualRefreshAds = 10;
constexpr float TickInterval = 0.25f;

}

void ShoppingMenuFeatureController::Init() {
    InitCurrencies();
    InitDailyDeals();
    InitTreasure();
    InitWeaponOffers();
    InitVipCard();
    WeaponTryOutPanelPage::TryOutAccepted.Add(this, [] { ClearTrialVictoryShopRewardLockForNewTryOut(); });
}

void ShoppingMenuFeatureController::RefreshView() {
    EnsureCycleState();
    RefreshGoldSection();
    RefreshDiamondSection();
    RefreshDailySection();
    RefreshWeaponPurchaseSection();
    RefreshTreasureSection();
    RefreshVipSection();
    SyncShopLeafRedDots();
}

// ---- the cycle ----

void ShoppingMenuFeatureController::EnsureCycleState() {
    // At least one second: a length of 0 would put the new end at this very moment, and the next
    // tick would start yet another cycle.
    std::int64_t seconds = std::max(GlobeTable::GetValue(GlobeTable::ShopCycleSeconds, UsualCycleSeconds), 1);
    std::int64_t now = Clock::UtcTicks(), whole = seconds * Clock::TicksPerSecond;
    // A reference into the save, so the assignment below moves the stored end itself.
    std::int64_t& end = Save().CycleEndUtcTicks;
    if (SavedWait::Left(end, whole, now) == 0) {
        // The player gets what he is watching an advertisement for.
        if (IsAnyAdInProgress()) return;
        // Counted from now and not from the old end: a player who returns twenty hours late still
        // gets a whole cycle. StartCycle marks the save dirty, which covers this new end too.
        end = now + whole;
        return StartCycle();
    }
    EnsureDailyGoodsInitialized();
    EnsureWeaponPurchaseGoodsInitialized();
    ShortenCooldowns();
}

void ShoppingMenuFeatureController::StartCycle() {
    ShoppingMenuSave& save = Save();
    // The reset comes before the new values are written, so that it cannot wipe them.
    save.ResetCycleState();
    save.DailyRefreshAdsRemaining = std::max(GlobeTable::GetValue(GlobeTable::ShopRefreshAds, UsualRefreshAds), 0);
    RerollDailyGoods(true);
    RerollWeaponPurchaseGoods();
    ResetTreasureCounters();
    ShoppingMenuSave::MarkDirty();
}

void ShoppingMenuFeatureController::OnFrame() {
    // Unscaled time keeps the countdowns going while the game's time is slowed or stopped. What
    // exceeds the interval is dropped, which does no harm: the texts are worked out from the
    // clock, not from the number of ticks.
    tickTimer += Time::UnscaledDelta();
    if (tickTimer < TickInterval) return;
    tickTimer = 0;
    TickDynamicState();
}

void ShoppingMenuFeatureController::TickDynamicState() {
    std::int64_t cycleEnd = Save().CycleEndUtcTicks;
    EnsureCycleState();
    // An end that has moved tells that the goods may have changed, so everything is redrawn.
    // Otherwise only the parts that depend on time are brought up to date, four times a second at
    // most.
    if (Save().CycleEndUtcTicks != cycleEnd) return RefreshView();
    RefreshDailyTimersOnly();
    RefreshWeaponPurchaseTimersOnly();
    RefreshTreasureTimersOnly();
    RefreshGoldTimersOnly();
    RefreshVipDynamicStateIfNeeded();
    SyncShopLeafRedDots();
}

// ---- red dots ----

void ShoppingMenuFeatureController::SyncShopLeafRedDotsStatic() {
    // The shop is found even while its tab is hidden, since the dots are also seen from the lobby.
    auto* shop = Scenes::FindFirst<ShoppingMenuFeatureController>(Include::Inactive);
    if (!shop) return;
    shop->EnsureCycleState();
    shop->SyncShopLeafRedDots();
}

void ShoppingMenuFeatureController::SyncShopLeafRedDots() const {
    const ShoppingMenuSave& save = Save();
    bool isOpen = FunctionUnlockGate::IsUnlocked(FunctionUnlockFeature::CommerceShop);
    // Each dot is set on every call, to 1 or to 0, so one that no longer applies goes out. While
    // the shop is locked they are all 0.
    auto show = [&](std::string_view path, bool isWaiting) {
        RedDotManager::SetRedDotCount(path, isOpen && isWaiting ? 1 : 0);
    };
    // Three things must hold: with two advertisements left, a cooldown still running or an
    // advertisement already under way in this slot keeps the dot off.
    auto canWatch = [&](RewardedAdCountdownSlot slot, int adsLeft, std::int64_t cooldownEnd) {
        return adsLeft > 0 && !IsCooldownActive(cooldownEnd) && !IsAdInProgress(slot);
    };
    using enum RewardedAdCountdownSlot;
    // This card has two reasons for a dot: its free claim is still open, or an advertisement can
    // be watched for it.
    show(RedDotPath::DailyMustFreeBuy,
         !save.WeaponCard01FreeClaimed ||
             canWatch(WeaponCard01, save.WeaponCard01RemainingAds, save.WeaponCard01AdCooldownEndUtcTicks));
    show(RedDotPath::ShopBox1,
         canWatch(TreasureShowPanel, save.TreasureShowPanelRemainingAds, save.TreasureShowPanelAdCooldownEndUtcTicks));
    show(RedDotPath::ShopBox2, canWatch(TreasureShowPanel01, save.TreasureShowPanel01RemainingAds,
                                        save.TreasureShowPanel01AdCooldownEndUtcTicks));
    show(RedDotPath::GoldFreeBuy, !save.GoldCard01Claimed);
    show(RedDotPath::VipClaim, VipMonthlyCard::IsRewardWaiting());
}

// ---- what the sections share ----

bool ShoppingMenuFeatureController::IsCooldownActive(std::int64_t endTicks) { return Clock::UtcTicks() < endTicks; }

// The end can lie in the past while an advertisement holds back the next cycle; FormatHms then
// shows 00:00:00.
std::string ShoppingMenuFeatureController::TimeLeftInCycle() const {
    return FormatHms(Save().CycleEndUtcTicks - Clock::UtcTicks());
}

// Parts of a second are cut off, and hours are not wrapped at a day: 3725 seconds give 01:02:05,
// and 100 hours give 100:00:00.
std::string ShoppingMenuFeatureController::FormatHms(std::int64_t ticks) {
    std::int64_t seconds = std::max<std::int64_t>(ticks, 0) / Clock::TicksPerSecond;
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// Without an hours field the minutes run past 59: 3725 seconds give 62:05.
std::string ShoppingMenuFeatureController::FormatMs(std::int64_t ticks) {
    std::int64_t seconds = std::max<std::int64_t>(ticks, 0) / Clock::TicksPerSecond;
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

void ShoppingMenuFeatureController::SaveAndRefreshShop() {
    // Saving does not depend on the page, so it happens even if no shop is found to redraw.
    SaveController::Save(true);
    if (auto* shop = Scenes::FindFirst<ShoppingMenuFeatureController>(Include::Inactive)) shop->RefreshView();
}

void ShoppingMenuFeatureController::EndPurchase() {
    SaveAndRefreshShop();
    FloatTips::Show(LanguageTable::Get("text_PurchaseSuccessful"));
}

void ShoppingMenuFeatureController::EndPurchaseOf(ItemAmount goods) {
    // Other goods take the ordinary way out here, so either way saves and redraws once and shows
    // either the tip or the list.
    if (!InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(goods.itemId))) return EndPurchase();
    SaveAndRefreshShop();
    UIController::ShowPage<UIGetItemList>();
    if (auto* list = UIController::GetPage<UIGetItemList>()) list->Show({{goods.itemId, goods.amount}});
}

void ShoppingMenuFeatureController::EndClaim() {
    SaveAndRefreshShop();
    FloatTips::Show(LanguageTable::Get("text_shop_claimed"));
}

}
