/*
 * Plays the shop page as a finger would and checks what each tap does to coins, diamonds, goods
 * and the saved shop state. The fixture starts a game on a folder of its own, and the tests name
 * cards by their path inside the scrolled list. Two things are under a test's control: the clock,
 * which stands at `now` until it is moved, and the advertisements, through PlatformStandIn.
 * Opening the game again within a test keeps the folder, so it shows what outlives a restart.
 */
#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Screen.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/shop/DailyDeals.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponDamage.h"
#include "game/services/SaveController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"
#include "tests/play/Scrolling.h"

namespace Tolvane {

using namespace Engine;

namespace {

int Coins() { return CurrencyController::Get(CurrencyType::Coins); }
int Diamonds() { return CurrencyController::Get(CurrencyType::Diamonds); }
int Count(int itemId) { return InventoryFlowRuntime::Model().GetTotalItemCount(itemId); }
// Judged by the lobby being covered, so whatever else covers it would count as a parcel, too.
bool IsParcelOpen() { return UIController::GetPage<UIMainMenu>()->IsCovered(); }

class Shop : public testing::Test {
protected:
    // The folder goes first, so that no test inherits a purchase from an earlier run. The clock is
    // set before the game starts, because deals and waiting times are reckoned from it.
    Shop() {
        std::filesystem::remove_all(folder);
        Clock::SetSource([this] { return now; });
        Open();
    }
    // The order matters: the game ends while its clock still works, and the clock lets go of `now`
    // before the fixture that owns it is gone.
    ~Shop() override {
        player.reset();
        PlatformStandIn::behaviour = {};
        Clock::SetSource(nullptr);
    }
    // A second call is a restart: the old game ends, and a new one reads the same folder.
    // References into the old page or its items must not be used afterwards. A failed ASSERT
    // leaves only this method, not the test that called it.
    void Open(const char* language = "en", int height = 1920) {
        player.reset();
        player.emplace(folder, 1080, height);
        LanguageTable::SetCurrentLanguageColumnName(language);
        PlatformStandIn::behaviour.adSeconds = 1;
        ASSERT_TRUE(player->WaitForLobby());
        // Whoever is at level 3 or above already stays as he is.
        if (ExperienceController::CurrentLevel() < 3) {
            ExperienceController::GainExperience(500);
            ExperienceController::ApplyExperience();
        }
        EXPECT_TRUE(player->Tap("Shop"));
        player->Wait(0.5f);
    }
    // Sets exact amounts, though the model takes differences: with 1000 coins in hand, a wish for
    // 150 becomes a change of -850.
    void Have(int coins, int diamonds) {
        InventoryFlowModel& model = InventoryFlowRuntime::Model();
        model.UpdateItem(CurrencyController::CoinItemId, coins - Coins());
        model.UpdateItem(CurrencyController::DiamondItemId, diamonds - Diamonds());
    }
    // The path starts at the content of the page's first scroll view. It has to exist, since the
    // result is used unchecked.
    static SceneObject& Part(std::string_view path) {
        auto& content = *UIController::GetPage<UIShoppingMenu>()->GetComponentInChildren<ScrollView>()->Content();
        return *content.Object().FindChild(path);
    }
    // Scrolls there and presses it, as a finger would. False when it can't be used.
    bool Tap(std::string_view path) {
        SceneObject& part = Part(path);
        ScrollTo(*RectTransform::Of(part));
        player->Wait(0.5f);
        // Asked before the press, because a purchase may disable the button. The press follows in
        // either case, so an expected false also proves that pressing a disabled button changes
        // nothing. True says only that it could be pressed, not that anything was bought.
        bool isUsable = part.GetComponent<Button>()->CanBeUsed();
        player->Press(*RectTransform::Of(part));
        return isUsable;
    }
    void Hammer(std::string_view path) {
        // The place is taken once and nothing is scrolled, so the part must be in view already,
        // usually by a Tap just before. All six presses fall on the same spot, even if something
        // else comes to lie there.
        Vector3 place = RectTransform::Of(Part(path))->WorldCenter();
        // The pauses differ, so that the taps meet a purchase at different moments; together they
        // last 1.7 seconds.
        for (float pause : {0.1f, 0.2f, 0.3f, 0.4f, 0.4f, 0.3f}) {
            player->Wait(pause);
            player->PressAtOnce({place.x, place.y});
        }
    }
    static std::string TextOf(std::string_view path) {
        // Hidden labels are searched as well, since a card may show another one at the time.
        return Part(path).GetComponentInChildren<Label>(Include::Inactive)->Text();
    }
    // Negative seconds turn the clock back. The half second afterwards lets the open page notice
    // the new time.
    void Turn(double seconds) {
        now += static_cast<std::int64_t>(seconds * Clock::TicksPerSecond);
        player->Wait(0.5f);
    }

    const std::filesystem::path folder = TestData("shop");
    // Read before the constructor sets the source, so it starts from the clock as it was. Waiting
    // doesn't move it.
    std::int64_t now = Clock::UtcTicks();
    std::optional<GamePlayer> player;
};

}

TEST_F(Shop, EveryPriceIsTakenOnceAndOnlyForItsGoods) {
    // The order counts: the same diamond card gives 30 the first time and 15 the second, at the
    // same price of 1800 coins.
    struct {
        const char* card;
        int coins, diamonds;  // the price, and below 0 the gain
    } offers[] = {
        {"GoldCoinDiscount/GoldCard01", -150, 0},      {"GoldCoinDiscount/GoldCard02", -900, 25},
        {"GoldCoinDiscount/GoldCard02", -900, 25},     {"DiamondDiscount/DIAMONDSCard02", 1800, -30},
        {"DiamondDiscount/DIAMONDSCard02", 1800, -15}, {"DiamondDiscount/DIAMONDSCard06", 48000, -860},
    };
    for (const auto& [card, coins, diamonds] : offers) {
        std::string price = std::string(card) + "/BuyText";
        bool isFree = coins <= 0 && diamonds <= 0;
        if (!isFree) {
            // One short of the price, and nothing of the other currency: a price of 25 diamonds
            // leaves 24 diamonds and 0 coins. The sum is enough to compare, as a purchase would
            // change it.
            Have(std::max(coins - 1, 0), std::max(diamonds - 1, 0));
            int before = Coins() + Diamonds();
            EXPECT_TRUE(Tap(price));
            EXPECT_EQ(Coins() + Diamonds(), before) << card << ": one short";
        }
        // Enough for two.
        Have(std::max(2 * coins, 0), std::max(2 * diamonds, 0));
        int before = Coins() + Diamonds();
        player->Press(*RectTransform::Of(Part(card)));
        EXPECT_EQ(Coins() + Diamonds(), before) << card << ": a tap on the picture";
        EXPECT_TRUE(Tap(price));
        Hammer(price);
        // With twice the price in hand, what is left after one purchase equals the price, and what
        // was gained equals the gain. For 900 coins at 25 diamonds, 0 and 50 become 900 and 25; a
        // second purchase could be paid and would show as 1800 and 0.
        EXPECT_EQ(Coins(), std::abs(coins)) << card << ": paid once, though tapped on and on";
        EXPECT_EQ(Diamonds(), std::abs(diamonds)) << card;
    }
    EXPECT_FALSE(Tap("GoldCoinDiscount/GoldCard01/BuyText")) << "once in eight hours";
    Have(1000, 1000);
    auto middle = [](const char* part) { return RectTransform::Of(Part(part))->WorldCenter(); };
    ScrollTo(*RectTransform::Of(Part("TrerasureBox/ShowPanel01")));
    player->Wait(0.5f);
    // Worked out after the list has come to rest, since scrolling moves both buttons. Presses on
    // the midpoint and 4 units to either side must reach neither the prices nor the preview behind
    // them.
    Vector3 gap = (middle("TrerasureBox/ShowPanel/BuyBtn") + middle("TrerasureBox/ShowPanel/ADBtn")) / 2;
    for (float beside : {-4.0f, 0.0f, 4.0f}) player->PressAtOnce({gap.x, gap.y + beside});
    player->Wait(0.5f);
    EXPECT_FALSE(UIController::IsDisplayed<UIChestPreviewTips>());
    EXPECT_EQ(Coins(), 1000) << "a tap between two prices";
    EXPECT_TRUE(Tap("TrerasureBox/ShowPanel01"));
    player->Wait(0.5f);
    EXPECT_TRUE(UIController::IsDisplayed<UIChestPreviewTips>()) << "what a parcel may hold is read before it is paid";
    EXPECT_TRUE(player->Tap("UI ChestPreviewTips/Popup/SpoilsOfWarBG/Close"));
    EXPECT_EQ(Diamonds(), 1000);

    const auto& save = ShoppingMenuSave::Get();
    // The row is looked up before the purchase, so that the goods are compared with what was on
    // offer then.
    const ShopItemConfigRow* deal = DailyDeals::GetRow(2, save.DailyCurrentGoodsIdWeaponCard02);
    Have(2000, 500);
    int had = Count(deal->Goods().itemId);
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard02/BuyText"));
    EXPECT_EQ(Count(deal->Goods().itemId), had + deal->Goods().amount);
    // Sold out now: the button is dead, and pressing it must not add the goods again.
    EXPECT_FALSE(Tap("DailyMust-Buys/WeaponCard02/BuyText"));
    EXPECT_EQ(Count(deal->Goods().itemId), had + deal->Goods().amount);

    constexpr int Cap = 122;
    // Put straight into the save, because the card otherwise holds whatever deal was drawn. The
    // wait gives the page time to show it before it is tapped.
    ShoppingMenuSave::Get().DailyCurrentGoodsIdWeaponCard04 = Cap;
    player->Wait(1);
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard04/BuyText"));
    player->Wait(0.5f);
    EXPECT_TRUE(UIGetItemList::IsShown()) << "what bonuses it has is decided now";
}

TEST_F(Shop, WhatDoesNotFitIsNeitherPaidNorWatchedFor) {
    Kit::FillBackpack();
    Have(1000, 0);
    // Both ways to a parcel are tried, for coins and for an advertisement, since each must find
    // the full backpack before it takes anything.
    for (const char* button : {"TrerasureBox/ShowPanel/BuyBtn", "TrerasureBox/ShowPanel/ADBtn"}) {
        EXPECT_TRUE(Tap(button));
        player->Wait(0.3f);
        player->Picture("shop-backpack-full");
        EXPECT_TRUE(player->Tap("Cancel")) << "the player is shown the ways out";
        player->Wait(0.5f);
        // The page may have been left on the way; the second button needs it again.
        if (!UIController::IsDisplayed<UIShoppingMenu>()) Open();
    }
    // An advertisement lasts 1 second here, so one that had begun by mistake would have ended and
    // brought its parcel by now.
    player->Wait(3);
    EXPECT_EQ(Coins(), 1000);
    EXPECT_FALSE(IsParcelOpen());
    EXPECT_EQ(ShoppingMenuSave::Get().TreasureShowPanelRemainingAds, 2);
}

TEST_F(Shop, AWeaponComesAsItsNoteSays) {
    constexpr int Lighthouse = 20040301, Card = 501;
    auto& save = ShoppingMenuSave::Get();
    save.WeaponPurchaseGoodsId01 = Card;
    // With 4 watched, the tap on the price has to hand over the weapon at once: nothing is waited
    // for before the backpack is searched.
    save.WeaponPurchaseAdWatched01 = 4;
    // Differs from level 1, so that the level a weapon is made for can be told from the level it
    // has been upgraded to.
    ExperienceController::SetLevelDev(22);
    player->Wait(0.5f);
    EXPECT_TRUE(Tap("WeaponPurchase/WeaponCard01"));
    player->Wait(0.5f);
    player->Picture("shop-note");
    const SceneObject& note = *UIController::GetPage<UIShoppingMenu>()->Object().FindDeep("Goods Note");
    // Read while the note is open, and kept as text to be compared with the damage of the weapon
    // that really arrives.
    std::string promisedDamage =
        note.FindDeep("Statistics")->Child(0).FindChild("Value")->GetComponent<Label>()->Text();
    player->Press(*RectTransform::Of(*note.FindDeep("Close")));
    player->Wait(0.5f);
    EXPECT_TRUE(Tap("WeaponPurchase/WeaponCard01/BuyText"));
    // These point into the running game's items, so they are used up before Open ends it.
    std::vector<ItemData*> weapons = InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Weapons);
    auto got = std::ranges::find(weapons, Lighthouse, &ItemData::ItemId);
    ASSERT_NE(got, weapons.end());
    EXPECT_EQ((*got)->Attributes.TryGetInt(AttrKeys::InitLevel), 22);
    EXPECT_EQ((*got)->Level, 1) << "nobody has upgraded it";
    auto damage = static_cast<float>(WeaponDamage::OfPiece(**got, (*got)->Level).value_or(0));
    EXPECT_EQ(promisedDamage, ItemDetailsAttrView::TruncateToOneDecimal(damage));
    EXPECT_EQ(save.WeaponPurchaseGoodsId01, -1) << "the last one of this place";
    Open();
    // The saved id is -1 by now, yet the card must still name what was sold there.
    EXPECT_EQ(TextOf("WeaponPurchase/WeaponCard01/Name"), ItemTable::GetLocalizedNameByItemId(Lighthouse))
        << "a card that is sold out, on a new page";
}

TEST_F(Shop, WhoTapsOnAfterAGiftWatchesNoAdvertisement) {
    const char* gift = "DailyMust-Buys/WeaponCard01/BuyText";
    EXPECT_TRUE(Tap(gift));
    // The gift is free once and costs an advertisement after that, on the same button. Taps that
    // run on from the first must not start one.
    Hammer(gift);
    // Longer than the 1 second of an advertisement: had the last tap started one, the count below
    // would be 0 already.
    player->Wait(2);
    EXPECT_TRUE(ShoppingMenuSave::Get().WeaponCard01FreeClaimed);
    EXPECT_EQ(ShoppingMenuSave::Get().WeaponCard01RemainingAds, 1);
    EXPECT_TRUE(Tap(gift));
    player->Wait(2);
    EXPECT_EQ(ShoppingMenuSave::Get().WeaponCard01RemainingAds, 0) << "wanted";
}

TEST_F(Shop, AnAdvertisementEarnsAParcelIfItWasWatched) {
    const auto& save = ShoppingMenuSave::Get();
    EXPECT_TRUE(Tap("TrerasureBox/ShowPanel/ADBtn"));
    player->Wait(0.3f);
    // Closed after 0.3 of its 1 second, so it earns nothing and the count stays at 2.
    EXPECT_TRUE(player->Tap("Close"));
    player->Wait(0.5f);
    EXPECT_FALSE(Scenes::Find("FloatTips")) << "he knows that he has closed it";
    player->Wait(2.5f);
    EXPECT_FALSE(IsParcelOpen()) << "closed too early, and no second one begins";
    EXPECT_EQ(save.TreasureShowPanelRemainingAds, 2);

    PlatformStandIn::behaviour.hasAds = false;
    EXPECT_TRUE(Tap("TrerasureBox/ShowPanel/ADBtn"));
    player->Wait(1);
    player->Picture("shop-waits-for-ad");
    // While an advertisement is being looked for, the button is blocked, so a second request can't
    // be started.
    EXPECT_FALSE(Tap("TrerasureBox/ShowPanel/ADBtn"));
    // The search has to give up by itself. If the button is still blocked after 31 seconds, the
    // next Tap reports it.
    player->WaitUntil([] { return Part("TrerasureBox/ShowPanel/ADBtn").GetComponent<Button>()->CanBeUsed(); }, 31);
    player->Wait(0.3f);
    EXPECT_FALSE(IsParcelOpen());
    player->Picture("shop-no-ad");

    PlatformStandIn::behaviour.hasAds = true;
    EXPECT_TRUE(Tap("TrerasureBox/ShowPanel/ADBtn"));
    ASSERT_TRUE(player->WaitUntil(IsParcelOpen, 5));
    EXPECT_EQ(save.TreasureShowPanelRemainingAds, 1);
    player->Wait(1);
    player->Picture("shop-parcel");

    // The game ends before the player has taken what is in it.
    Open();
    EXPECT_TRUE(IsParcelOpen());
    // Asked for anew, as `save` was taken before the restart. The parcel is back without a second
    // advertisement being counted.
    EXPECT_EQ(ShoppingMenuSave::Get().TreasureShowPanelRemainingAds, 1);
}

// As the disk is in the very frame of the purchase.
TEST_F(Shop, AGameThatIsKilledHasBothPriceAndParcel) {
    Have(0, 60);
    player->Wait(1);
    // Puts the 60 diamonds on the disk beforehand. If the purchase didn't save itself, the copy
    // would still hold them, and no parcel.
    SaveController::Save(true, false);
    const std::filesystem::path copy = TestData("shop-killed");
    std::filesystem::remove_all(copy);
    EXPECT_TRUE(Tap("TrerasureBox/ShowPanel01/BuyBtn"));
    // Copied while the game still runs, because ending it might write a later save and hide a
    // loss.
    std::filesystem::copy(folder, copy, std::filesystem::copy_options::recursive);
    player.reset();
    std::filesystem::remove_all(folder);
    std::filesystem::rename(copy, folder);
    // Not through Open, which would go on to the shop: the parcel must be waiting in the lobby.
    player.emplace(folder, 1080, 1920);
    ASSERT_TRUE(player->WaitForLobby());
    player->Wait(0.5f);
    EXPECT_EQ(Diamonds(), 0);
    EXPECT_TRUE(IsParcelOpen());
}

TEST_F(Shop, NewDealsComeForAdvertisementsThenForDiamonds) {
    auto& save = ShoppingMenuSave::Get();
    int gift = save.DailyCurrentGoodsIdWeaponCard01;
    Have(5000, 500);
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard03/BuyText"));
    EXPECT_TRUE(save.WeaponCard03Purchased);
    int ads = save.DailyRefreshAdsRemaining;
    EXPECT_TRUE(Tap("DailyMust-Buys/Refresh"));
    player->Wait(2);
    EXPECT_EQ(save.DailyRefreshAdsRemaining, ads - 1);
    EXPECT_FALSE(save.WeaponCard03Purchased);
    // New deals replace the goods that are paid for, while the gift of the cycle stays the same.
    EXPECT_EQ(save.DailyCurrentGoodsIdWeaponCard01, gift);

    save.DailyRefreshAdsRemaining = 0;
    Have(0, 20);
    player->Wait(0.5f);
    player->Picture("shop-refresh-paid");
    EXPECT_TRUE(Tap("DailyMust-Buys/Refresh"));
    EXPECT_EQ(Diamonds(), 0);
    // The button can still be pressed with 0 diamonds left, but the 20 are not taken again: the
    // balance must not fall below 0.
    EXPECT_TRUE(Tap("DailyMust-Buys/Refresh"));
    EXPECT_EQ(Diamonds(), 0);
}

TEST_F(Shop, NobodyPaysForDealsThatHeHasNotSeen) {
    constexpr const char* Refresh = "DailyMust-Buys/Refresh";
    auto& save = ShoppingMenuSave::Get();
    // Without advertisements, a refresh is over at once, so fast taps can really follow one
    // another.
    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    save.DailyRefreshAdsRemaining = 3;
    Have(5000, 500);
    player->Wait(1);
    EXPECT_TRUE(Tap(Refresh));
    player->Wait(0.05f);
    player->PressAtOnce(GamePlayer::PlaceOf("Refresh"));
    EXPECT_EQ(save.DailyRefreshAdsRemaining, 2) << "a double tap is one";
    // Two free refreshes are left for six taps. The others must not slip through to the price in
    // diamonds.
    Hammer(Refresh);
    EXPECT_EQ(save.DailyRefreshAdsRemaining, 0) << "free ones come as fast as he taps";
    EXPECT_EQ(Diamonds(), 500) << "the next ones cost diamonds";

    player->Wait(1);
    Vector3 price = RectTransform::Of(Part("DailyMust-Buys/WeaponCard03/BuyText"))->WorldCenter();
    // Set directly instead of by Turn, whose half second of waiting would miss the moment when the
    // deals change.
    now = save.CycleEndUtcTicks;
    ASSERT_TRUE(player->WaitUntil([&] { return save.DailyRefreshAdsRemaining > 0; }, 1));
    player->Wait(0.1f);
    // The place was taken before the change, as by a finger already on its way. A tap 0.1 seconds
    // after the change is ignored; the same tap a second later buys.
    player->PressAtOnce({price.x, price.y});
    EXPECT_FALSE(save.WeaponCard03Purchased) << "another deal has come under his finger";
    player->Wait(1);
    player->PressAtOnce({price.x, price.y});
    EXPECT_TRUE(save.WeaponCard03Purchased);
}

TEST_F(Shop, ANewCycleBeginsWhileThePageIsOpen) {
    constexpr double Cycle = 8 * 3600;
    auto& save = ShoppingMenuSave::Get();
    int gift = DailyDeals::GetRow(1, save.DailyCurrentGoodsIdWeaponCard01)->Goods().itemId;
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard01/BuyText"));
    int had = Count(gift);
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard01/BuyText"));
    player->Wait(2);
    EXPECT_GT(Count(gift), had) << "once more for an advertisement";
    EXPECT_TRUE(Tap("GoldCoinDiscount/GoldCard01/BuyText"));
    player->Wait(0.5f);
    player->Picture("shop-claimed");
    // The clock has stood still since the game began, so this is 28740 seconds into the cycle, a
    // minute too early. The next turn reaches 28800, and that very moment belongs to the new
    // cycle.
    Turn(Cycle - 60);
    EXPECT_FALSE(Tap("GoldCoinDiscount/GoldCard01/BuyText"));
    EXPECT_FALSE(Tap("DailyMust-Buys/WeaponCard01/BuyText"));
    Turn(60);
    int coins = Coins();
    EXPECT_TRUE(Tap("GoldCoinDiscount/GoldCard01/BuyText"));
    EXPECT_EQ(Coins(), coins + 150);
    EXPECT_TRUE(Tap("DailyMust-Buys/WeaponCard01/BuyText"));
    EXPECT_TRUE(save.WeaponCard01FreeClaimed);

    // Nobody waits longer because the clock was wrong: neither for a cycle nor for the next advertisement.
    std::int64_t adEnd = save.TreasureShowPanelAdCooldownEndUtcTicks = now + 300 * Clock::TicksPerSecond;
    save.TreasureShowPanel01AdCooldownEndUtcTicks = now + 600 * Clock::TicksPerSecond;
    // A day back. The cycle is reckoned anew from the earlier time, while the waits for
    // advertisements move along with the clock: 300 and 600 seconds were left before, and as many
    // are left afterwards.
    Turn(-86400);
    EXPECT_EQ(save.CycleEndUtcTicks, now + static_cast<std::int64_t>(Cycle) * Clock::TicksPerSecond);
    EXPECT_EQ(save.TreasureShowPanelAdCooldownEndUtcTicks, adEnd - 86400 * Clock::TicksPerSecond);
    EXPECT_EQ(save.TreasureShowPanel01AdCooldownEndUtcTicks, now + 600 * Clock::TicksPerSecond);
}

TEST_F(Shop, ATriedWeaponIsFoundAtOnce) {
    constexpr int Tried = 20050401;
    EXPECT_TRUE(player->Tap("MainBtn"));
    player->Wait(0.5f);
    auto& campaign = LevelSave::Get();
    // Set while another page is open, since the shop looks at them when it is entered.
    campaign.TrialVictoryShopScrollPending = campaign.TrialVictoryHighlightActive = true;
    campaign.TrialVictoryWeaponPurchaseSubId = 2;
    campaign.TrialVictoryRewardItemId = Tried;
    EXPECT_TRUE(player->Tap("Shop"));
    player->Wait(0.7f);
    // Used again after the page has been left and entered once more, so it relies on the page
    // object being kept.
    auto& list = *UIController::GetPage<UIShoppingMenu>()->GetComponentInChildren<ScrollView>();
    auto middleOf = [&](std::string_view part) {
        return list.Viewport()->BoundsOf(*RectTransform::Of(Part(part))).Center().y;
    };
    EXPECT_NEAR(middleOf("WeaponPurchase"), list.Viewport()->LocalRect().Center().y, 1);
    EXPECT_EQ(TextOf("WeaponPurchase/WeaponCard02/Name"), ItemTable::GetLocalizedNameByItemId(Tried));
    auto breathes = [&](std::string_view icon) {
        // Compares 20 places over 2 seconds with the first one. They are measured within the
        // viewport, so the list must be at rest, or its scrolling would count as movement.
        float start = middleOf(icon), farthest = 0;
        for (int i = 0; i < 20; ++i) {
            player->Wait(0.1f);
            farthest = std::max(farthest, std::abs(middleOf(icon) - start));
        }
        return farthest > 4;
    };
    player->Picture("shop-tried");
    EXPECT_TRUE(breathes("WeaponPurchase/WeaponCard02/Icon"));
    EXPECT_FALSE(breathes("WeaponPurchase/WeaponCard01/Icon"));

    EXPECT_TRUE(player->Tap("MainBtn"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("Shop"));
    player->Wait(0.7f);
    // 1 is the top of the list. Scrolling and highlight are used up by one visit, but the card
    // keeps the tried weapon until its lock is cleared.
    EXPECT_EQ(list.VerticalPosition(), 1);
    EXPECT_FALSE(breathes("WeaponPurchase/WeaponCard02/Icon"));
    EXPECT_EQ(TextOf("WeaponPurchase/WeaponCard02/Name"), ItemTable::GetLocalizedNameByItemId(Tried));
    ShoppingMenuFeatureController::ClearTrialVictoryShopRewardLockForNewTryOut();
    EXPECT_NE(TextOf("WeaponPurchase/WeaponCard02/Name"), ItemTable::GetLocalizedNameByItemId(Tried));
}

// The shop as a player finds it, to be laid beside its design: build/pictures/play/shop-*.png.
TEST_F(Shop, Pictures) {
    for (const auto& [language, height] : {std::pair("en", 1920), std::pair("cn", 2400)}) {
        Open(language, height);
        if (height > 1920) Screen::SetNotch({0, 80, 0, 0});
        Have(12480, 1260);
        // Fetched inside the loop, as each Open builds a new page.
        auto& list = *UIController::GetPage<UIShoppingMenu>()->GetComponentInChildren<ScrollView>();
        for (const auto& [name, position] :
             {std::pair("top", 1.0f), std::pair("middle", 0.45f), std::pair("end", 0.0f)}) {
            list.SetVerticalPosition(position);
            player->Wait(0.3f);
            EXPECT_NEAR(list.VerticalPosition(), position, 0.01f) << "it stays where it was put";
            player->Picture(std::string("shop-") + name + "-" + language);
        }
    }
}

}
