/*
 * Runs the advertisement side of the shop: it locks a slot while its ad is under way, hands out
 * the reward and keeps the waits between ads. StartRewardedAdFlow sets the lock and
 * ShowRealRewardedAd reports back through callbacks that end it. The lock is an end time per slot
 * in adLockEnds, which the progress checks and the countdown text read, so an answer that never
 * comes blocks a slot only until that time.
 */
#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/shop/DailyDeals.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SavedWait.h"
#include "game/services/platform/AdsManager.h"
#include "game/services/platform/HalvaneAds.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float LongestAdSeconds = 600, CountedSeconds = 10;
constexpr int StandInSeconds = 5;

}

void ShoppingMenuFeatureController::StartRewardedAdFlow(RewardedAdCountdownSlot slot, std::function<void()> onCompleted,
                                                        EventAction action) {
    // Without a need for ads the reward comes at once, and no lock is set.
    if (!RewardedAd::IsNeeded()) return onCompleted();
    if (IsAdInProgress(slot)) return;
    // Begun at 1000 seconds, the lock ends at 1600 unless an answer ends it earlier. It is set
    // before the view is refreshed, so the slot is drawn as busy.
    adLockEnds[static_cast<std::size_t>(slot)] = Time::UnscaledNow() + LongestAdSeconds;
    RefreshView();
    ShowRealRewardedAd(slot, AdsManager::GetRandomRewardedAdSlotAlias(), std::move(onCompleted), action);
}

void ShoppingMenuFeatureController::ShowRealRewardedAd(RewardedAdCountdownSlot slot, const std::string& alias,
                                                       std::function<void()> onCompleted, EventAction action) {
    // The answer may come after the shop is gone; then neither the reward nor the view is touched.
    Ref<ShoppingMenuFeatureController> shop(this);
    auto reward = [shop, slot, onCompleted] {
        if (!shop) return;
        // The reward goes first, so the refresh in EndAd already draws its result.
        onCompleted();
        shop->EndAd(slot);
    };
    // Another place may have one, but only one more is asked.
    auto fail = [shop, slot, alias, onCompleted, action](const std::string& reason) {
        Log::Warning("[ShoppingMenu] rewarded ad failed: {} alias={}", reason, alias);
        if (!shop) return;
        // The second attempt uses the default alias and fails this test, which ends the chain. The
        // lock stays on in between and keeps its first end time.
        if (HalvaneAds::IsNoneAvailable(reason) && alias != AdsManager::DefaultRewardedAdSlotAlias)
            return shop->ShowRealRewardedAd(slot, std::string(AdsManager::DefaultRewardedAdSlotAlias), onCompleted,
                                            action);
        shop->EndAd(slot);
        if (HalvaneAds::IsNoneAvailable(reason)) AdsManager::NoneAvailable.Raise();
    };
    HalvaneAds::ShowRewarded(alias, {.onReward = reward, .onFailed = fail, .onClosed = {}, .action = action});
    if (HalvaneAds::IsLoading()) AdsManager::Loading.Raise();
}

Routine ShoppingMenuFeatureController::RewardedAdCountdownRoutine(RewardedAdCountdownSlot slot,
                                                                  std::function<void()> onCompleted,
                                                                  EventAction action) {
    // Redraws the countdown on each frame until the lock runs out, and only then reports the ad
    // and gives the reward.
    for (; IsAdInProgress(slot); co_await NextFrame()) RefreshView();
    EndAd(slot);
    HalvaneTrack::RoleAdLeave(AdsManager::ResolveRewardedStubAdPosId(), StandInSeconds, true,
                              std::to_string(static_cast<int>(action)));
    onCompleted();
}

void ShoppingMenuFeatureController::EndAd(RewardedAdCountdownSlot slot) {
    // Zero lies in the past for the clock, which means unlocked.
    adLockEnds[static_cast<std::size_t>(slot)] = 0;
    RefreshView();
}

bool ShoppingMenuFeatureController::IsAdInProgress(RewardedAdCountdownSlot slot) const {
    return Time::UnscaledNow() < adLockEnds[static_cast<std::size_t>(slot)];
}

bool ShoppingMenuFeatureController::IsAnyAdInProgress() const {
    return std::ranges::any_of(adLockEnds, [](float end) { return Time::UnscaledNow() < end; });
}

// Nobody can say how long it takes, until the lock is about to end.
std::string ShoppingMenuFeatureController::GetRewardedAdCountdownText(RewardedAdCountdownSlot slot) const {
    // Rounded up before it is compared: 10.3 seconds left become 11 and show the dots, 9.2 show
    // 10, and a lock that has ended shows 0.
    float left = std::ceil(adLockEnds[static_cast<std::size_t>(slot)] - Time::UnscaledNow());
    return left > CountedSeconds ? "…" : std::to_string(std::max(static_cast<int>(left), 0));
}

std::int64_t ShoppingMenuFeatureController::CooldownEnd(const ShopItemConfigRow& row) {
    // AdCd is in seconds and the result in ticks; 0 means that there is no wait.
    return row.AdCd > 0 ? Clock::UtcTicks() + row.AdCd * Clock::TicksPerSecond : 0;
}

void ShoppingMenuFeatureController::ShortenCooldowns() {
    auto shorten = [](std::int64_t& end, const ShopItemConfigRow* row) {
        // The saved end is passed itself and the result dropped, so the call matters only for what
        // it does to that end. Without a row the wait stays untouched.
        if (row) SavedWait::Left(end, row->AdCd * Clock::TicksPerSecond, Clock::UtcTicks());
    };
    ShoppingMenuSave& save = Save();
    shorten(save.WeaponCard01AdCooldownEndUtcTicks, DailyDeals::GetRow(1, save.DailyCurrentGoodsIdWeaponCard01));
    shorten(save.TreasureShowPanelAdCooldownEndUtcTicks,
            ShopItemConfigTable::GetByShopAndOrder(ShopId::TreasureBox, 1));
    shorten(save.TreasureShowPanel01AdCooldownEndUtcTicks,
            ShopItemConfigTable::GetByShopAndOrder(ShopId::TreasureBox, 2));
}

std::string ShoppingMenuFeatureController::FreeText(int adsLeft) {
    // The number is named from two upwards; a single one left reads simply as free.
    return adsLeft > 1 ? LanguageTable::Format("text_free_times", adsLeft) : LanguageTable::Get("ui_shop_free");
}

}
