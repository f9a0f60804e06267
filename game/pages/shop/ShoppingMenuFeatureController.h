#pragma once

#include <array>
#include <functional>

#include "engine/ui/ScrollView.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/pages/shop/GoodsNote.h"
#include "game/pages/shop/ShopCard.h"
#include "game/pages/shop/ShopCheckout.h"
#include "game/rules/shop/ShoppingMenuSave.h"

namespace Tolvane {

using namespace Engine;

// What the shop page holds. Most offers count for one cycle of the shop: eight hours that begin when the player comes
// back after the last ones. Everything is had through ShopCheckout; each section has a source file and a record of its
// own:
//
//     ShoppingMenuFeatureController.cpp  the cycle, the clock, the red dots
//     ShopGoldAndDiamonds.cpp            coins and diamonds
//     ShopDailyDeals.cpp                 four deals that change
//     ShopTreasure.cpp                   parcels
//     ShopWeaponOffers.cpp               weapons for advertisements or diamonds
//     ShopVipCard.cpp                    the pass
//     ShopAds.cpp                        what the sections do with advertisements
//     ShopTrialVictory.cpp               the weapon that a player has tried and may keep
class ShoppingMenuFeatureController : public Component {
public:
    void Init();
    // Everything is drawn anew; a cycle that is over gives way to the next.
    void RefreshView();
    // The red dots on the lobby's tab and on the cards.
    static void SyncShopLeafRedDotsStatic();

    // ---- after a run with a borrowed weapon ----

    // The list opens at the weapons, and the card of the tried one draws attention to itself.
    void ApplyTrialVictoryShopPresentationIfNeeded(ScrollView& scrollView);
    // The player has left the shop: the card lies still, and still offers that weapon.
    static void NotifyTrialVictoryHighlightEnded();
    // The card offers its own goods again: the weapon was bought, or another one is being tried.
    static void ClearTrialVictoryShopRewardLockAfterWeaponPurchase(int slot);
    static void ClearTrialVictoryShopRewardLockForNewTryOut();

    void OnFrame() override;

private:
    void EnsureCycleState();
    void StartCycle();
    void TickDynamicState();
    std::string TimeLeftInCycle() const;
    void SyncShopLeafRedDots() const;
    static ShoppingMenuSave& Save() { return ShoppingMenuSave::Get(); }
    static bool IsCooldownActive(std::int64_t endTicks);
    static std::string FormatHms(std::int64_t ticks);
    static std::string FormatMs(std::int64_t ticks);
    // The player has something: it is noted, drawn and told. A store may answer after the shop was left.
    static void EndPurchase();
    static void EndPurchaseOf(ItemAmount goods);  // no two weapons are alike, and no gear: he sees what he got
    static void EndClaim();
    static void SaveAndRefreshShop();

    Ref<GoodsNote> note;
    float tickTimer = 0;

    // ---- advertisements: ShopAds.cpp ----

    // A button waits for its own advertisement only. The lock ends by itself, should the platform never answer.
    enum class RewardedAdCountdownSlot {
        DailyRefresh,
        WeaponCard01,
        TreasureShowPanel,
        TreasureShowPanel01,
        WeaponPurchase01,
        WeaponPurchase02
    };
    // Ask ShopCheckout::CanReceive first. Players without advertisements get their reward at once.
    void StartRewardedAdFlow(RewardedAdCountdownSlot slot, std::function<void()> onCompleted, EventAction action);
    void ShowRealRewardedAd(RewardedAdCountdownSlot slot, const std::string& alias, std::function<void()> onCompleted,
                            EventAction action);
    void EndAd(RewardedAdCountdownSlot slot);
    bool IsAdInProgress(RewardedAdCountdownSlot slot) const;
    bool IsAnyAdInProgress() const;
    std::string GetRewardedAdCountdownText(RewardedAdCountdownSlot slot) const;
    static std::int64_t CooldownEnd(const ShopItemConfigRow& row);  // after an advertisement for these goods
    static void ShortenCooldowns();                                 // after the device's clock was put back
    // In place of an advertisement, where a build has none: the lock runs down and counts as watched.
    Routine RewardedAdCountdownRoutine(RewardedAdCountdownSlot slot, std::function<void()> onCompleted,
                                       EventAction action);
    static std::string FreeText(int adsLeft);

    std::array<float, 6> adLockEnds{};  // by slot, in real seconds

    // ---- coins and diamonds: ShopGoldAndDiamonds.cpp ----

    struct Currencies {
        std::vector<Ref<ShopCard>> goldCards, diamondCards;
        BOOST_DESCRIBE_CLASS(Currencies, (), (goldCards, diamondCards), (), ())
    };
    Currencies currencies;

    void InitCurrencies();
    void RefreshGoldSection();
    void RefreshGoldTimersOnly();
    void OnGoldCard01Clicked();
    void OnGoldCardPurchase(int order);
    void RefreshDiamondSection();
    void OnDiamondCardClicked(int order);
    static void CompleteDiamondOffer(const ShopItemConfigRow& row, ShopGoods goods);
    static bool IsDoubled(const ShopItemConfigRow& row);

    // ---- daily deals: ShopDailyDeals.cpp ----

    struct DailySection {
        Ref<Label> countDownTimeText;
        Ref<Button> refreshButton;
        Ref<PriceTag> refreshPrice;
        std::vector<Ref<ShopCard>> cards;
        BOOST_DESCRIBE_CLASS(DailySection, (), (countDownTimeText, refreshButton, refreshPrice, cards), (), ())
    };
    DailySection daily;

    void InitDailyDeals();
    void RefreshDailySection();
    void RefreshDailyTimersOnly();
    void RerollDailyGoods(bool includeWeaponCard01);
    void EnsureDailyGoodsInitialized();
    void OnDailyRefreshClicked();
    void OnDailyWeaponCard01Clicked();
    void OnDailyPaidCardClicked(int slot);

    // ---- parcels: ShopTreasure.cpp ----

    struct TreasurePanel {
        Ref<Image> icon;
        Ref<Label> nameText;
        Ref<Button> lookButton, buyButton, adButton;
        Ref<PriceTag> buyPrice, adTime;
        BOOST_DESCRIBE_CLASS(TreasurePanel, (), (icon, nameText, lookButton, buyButton, adButton, buyPrice, adTime), (),
                             ())
    };
    std::vector<TreasurePanel> treasure;

    void InitTreasure();
    void RefreshTreasureSection();
    void RefreshTreasureTimersOnly();
    void ResetTreasureCounters();
    std::optional<ShopGoods> PrepareTreasure(int order) const;
    static RewardedAdCountdownSlot TreasureSlot(int order);
    void OnTreasureBuyClicked(int order);
    void OnTreasureAdClicked(int order);

    // ---- weapons: ShopWeaponOffers.cpp ----

    struct WeaponOffers {
        Ref<RectTransform> section;
        Ref<Label> timeText;  // until then the watched advertisements count
        std::vector<Ref<ShopCard>> cards;
        BOOST_DESCRIBE_CLASS(WeaponOffers, (), (section, timeText, cards), (), ())
    };
    WeaponOffers weapons;

    void InitWeaponOffers();
    void RefreshWeaponPurchaseSection();
    void RefreshWeaponPurchaseTimersOnly();
    void RerollWeaponPurchaseGoods();             // a new cycle
    void EnsureWeaponPurchaseGoodsInitialized();  // within one
    static RewardedAdCountdownSlot WeaponAdSlot(int slot);
    void OnWeaponPurchaseCardClicked(int slot);
    void WatchForWeapon(int slot, const ShopItemConfigRow& row, const ShopGoods& goods);
    static void EndWeaponPurchase(int slot, const ShopGoods& goods);

    // ---- the pass: ShopVipCard.cpp ----

    struct VipCard {
        Ref<Label> title;
        Ref<LocalizedRichText> titleTemplate;  // "Pass ({0} days)"
        Ref<Button> buyButton, receiveAwardButton;
        Ref<PriceTag> buyPrice;
        Ref<Label> receiveAwardText;
        Ref<RectTransform> gains;  // they fly from here
        Ref<SceneObject> gainsAtFirst, gainsEachTime;
        std::vector<Ref<Image>> pictures;  // of what it brings at first
        Ref<Image> eachTimePicture;
        Ref<Label> eachTimeText;
        BOOST_DESCRIBE_CLASS(VipCard, (),
                             (title, titleTemplate, buyButton, receiveAwardButton, buyPrice, receiveAwardText, gains,
                              gainsAtFirst, gainsEachTime, pictures, eachTimePicture, eachTimeText),
                             (), ())
    };
    VipCard vip;
    int shownVipDays = 0;

    void InitVipCard();
    void RefreshVipSection();
    void RefreshVipGains();
    void RefreshVipDynamicStateIfNeeded();  // days and time run on while the page is open
    void OnBuyVipClicked();
    void OnVipReceiveAwardClicked();

    // ---- the weapon that was tried: ShopTrialVictory.cpp ----

    struct Breathing {
        Ref<RectTransform> target;
        Vector2 position;
        Vector3 scale;
        RoutineHandle routine;
    };
    Breathing breathing;
    RoutineHandle scrolling;

    Routine ScrollToWeaponsThenBreathe(ScrollView& scrollView, int breathingSlot);
    void ScrollToCenter(ScrollView& scrollView, const RectTransform& section);
    void TryStartTrialVictoryBreatheForSubId(int slot);
    Routine Breathe();
    void StopBreathing();
    static void ClearTrialVictoryLock();

    BOOST_DESCRIBE_CLASS(ShoppingMenuFeatureController, (Component), (), (),
                         (currencies, daily, treasure, weapons, vip, note))
};

}
