/*
 * Drives a running game through a simulated player on several screens and checks offers that
 * appear, run out and must survive a sudden end. Start builds a player on the save folder and
 * waits for the lobby; Kill does the same from a copy of the disk taken while the game still ran.
 * Short spans pass as played frames through Wait, long ones by background time or by a clock
 * source that a test moves by hand. Taps go through the player, while balances and stock are read
 * straight from the game's static controllers, so a player must exist first.
 */
#include <gmock/gmock.h>

#include "engine/Application.h"
#include "engine/core/Time.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/BossSupplyService.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/GiftPackAfterLevelRuntime.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "game/services/DeviceSettings.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"
#include "tests/play/PlayScreen.h"
#include "tests/play/Scrolling.h"

namespace Tolvane {

using namespace Engine;

namespace {

int Coins() { return CurrencyController::Get(CurrencyType::Coins); }
int Diamonds() { return CurrencyController::Get(CurrencyType::Diamonds); }

// Searches below the main menu only, so the lobby must be loaded. A name that is not found counts
// as not shown, just like an inactive object.
bool IsShown(std::string_view name) {
    SceneObject* object = UIController::GetPage<UIMainMenu>()->Object().FindDeep(name);
    return object && object->IsActive();
}

// Has no check for a missing object or label, so ask only for a text whose object is known to
// exist.
std::string TextOf(std::string_view name) {
    return UIController::GetPage<UIMainMenu>()->Object().FindDeep(name)->GetComponentInChildren<Label>()->Text();
}

int Owned(int itemId) { return InventoryFlowRuntime::Model().GetTotalItemCount(itemId); }

// Climbs to the top and leaves the topmost ancestor out: for Root, A and B, one below the other, B
// gives "A/B". The object must have a parent, since that is read without a check.
std::string PathOf(const SceneObject& object) {
    const SceneObject* parent = object.Parent();
    return parent->Parent() ? PathOf(*parent) + "/" + object.Name() : object.Name();
}

}

// What comes up in the lobby by itself, and what the shop sells for longer than a moment.
class Offers : public testing::TestWithParam<PlayScreen> {
protected:
    void SetUp() override {
        // Emptied before the player exists, so that no save of an earlier run is loaded.
        std::filesystem::remove_all(folder);
        Start();
    }
    // The sources set by tests refer to a local variable or to the fixture itself. They must be
    // dropped here, or the next test would read a clock whose variable is gone.
    void TearDown() override { Clock::SetSource(nullptr); }
    void Start() {
        player.reset();
        player.emplace(folder, 1080, GetParam().height);
        GetParam().Apply();
        // A failed ASSERT leaves only Start, not the test that called it.
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(1);
    }
    // The game is gone in this moment; only what lies on the disk is left.
    void Kill() {
        player->Wait(0.02f);
        // Writes still under way in the background count as done; without this the copy could
        // catch half of them.
        BackgroundWriter::Finish();
        std::filesystem::path left = TestData("offers-killed");
        // Copying over files that already exist would throw, so a copy left by a broken run goes
        // first.
        std::filesystem::remove_all(left);
        std::filesystem::copy(folder, left, std::filesystem::copy_options::recursive);
        // The copy was taken before this, so whatever the player writes while it is destroyed
        // lands in the old folder, which is thrown away next.
        player.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(left, folder);
        Start();
    }
    void Picture(const std::string& name) { player->Picture("offer-" + name + "-" + GetParam().name); }

    const std::filesystem::path folder = TestData("offers");
    std::optional<GamePlayer> player;
};

// ---- the boss and his money ----

class BossSupply : public Offers {
protected:
    void SetUp() override {
        Offers::SetUp();
        ExperienceController::SetLevelDev(5);
    }
    // Ten minutes later.
    void LetHimKnock() {
        // The 600 seconds pass without frames; the 1.2 after them are played, so that the button
        // can come in and reach its place before it is measured.
        Application::AddBackgroundTime(600);
        player->Wait(1.2f);
        ASSERT_TRUE(IsShown("SupplyBtn"));
        const auto& page = *RectTransform::Of(*Scenes::Find("Pages"));
        const SceneObject& box = *Scenes::Find("SupplyBtn")->FindChild("Box");
        // Both edges are compared in the page's own space: the box has to end inside the right
        // border on every screen height.
        EXPECT_LT(page.BoundsOf(*RectTransform::Of(box)).Right(), page.LocalRect().Right());
    }
    void Open() {
        LetHimKnock();
        EXPECT_TRUE(player->Tap("SupplyBtn"));
        player->Wait(0.5f);
    }
};

INSTANTIATE_TEST_SUITE_P(Screens, BossSupply, PlayScreens(), testing::PrintToStringParamName());

// The first round takes the money for an advertisement, the second only looks. Its waits add up to
// 41.7 seconds at the second tap on the button and to 67.7 at the end, one on each side of his
// minute.
TEST_P(BossSupply, IsTakenForAnAdvertisementAndGrows) {
    EXPECT_FALSE(IsShown("SupplyBtn"));
    LetHimKnock();
    Picture("supply");
    EXPECT_TRUE(player->Tap("SupplyBtn"));
    player->Wait(0.5f);
    Picture("supply-open");
    // Read before the claim, so that the sum is compared with what was on offer.
    int coins = Coins(), amount = BossSupplyService::GetCurrentMoneyRow()->BaseAmount;
    EXPECT_TRUE(player->Tap("ReceiveAward"));
    // The advertisement runs in between, so the test waits for the money and not for a fixed time;
    // 60 seconds is the limit.
    ASSERT_TRUE(player->WaitUntil([&] { return Coins() > coins; }, 60));
    EXPECT_EQ(Coins(), coins + amount);
    player->Wait(0.4f);
    Picture("supply-taken");
    player->Wait(3);
    EXPECT_FALSE(IsShown("SupplyBtn"));
    EXPECT_FALSE(IsShown("Supply"));

    Open();
    Picture("supply-grown");
    EXPECT_TRUE(player->Tap("Close"));
    player->Wait(40);
    EXPECT_TRUE(player->Tap("SupplyBtn")) << "nobody loses it by looking what is in it";
    player->Wait(1);
    EXPECT_TRUE(player->Tap("Close"));
    player->Wait(25);
    EXPECT_FALSE(IsShown("SupplyBtn")) << "his minute is over";
    // Still the sum of the first round: what was only looked at has paid nothing.
    EXPECT_EQ(Coins(), coins + amount);
}

TEST_P(BossSupply, IsPaidForWithDiamondsAndThereAfterAKill) {
    auto [item, price] = BossSupplyService::GetInstantClaimCost();
    // The test hands out the price in diamonds further down, so a price in another item would make
    // the rest meaningless.
    ASSERT_EQ(item, CurrencyController::DiamondItemId);
    // From zero, the first tap must fail, and after adding exactly the price one payment must lead
    // back to zero.
    CurrencyController::Substract(CurrencyType::Diamonds, Diamonds());
    Open();
    int coins = Coins();
    EXPECT_TRUE(player->Tap("ReceiveAward01"));
    player->Wait(0.3f);
    Picture("supply-too-dear");
    EXPECT_EQ(Coins(), coins);
    CurrencyController::Add(CurrencyType::Diamonds, price);
    EXPECT_TRUE(player->Tap("ReceiveAward01"));
    // Whether this second tap hits anything does not matter. The balance of zero and the claim
    // count of one show that only one was paid for, and they are read after Kill, so both sides of
    // the trade must have reached the disk.
    player->Tap("ReceiveAward01");
    Kill();
    EXPECT_EQ(Diamonds(), 0);
    EXPECT_EQ(Coins(), coins + BossSupplyService::GetCurrentMoneyRow()->BaseAmount);
    EXPECT_EQ(BossSupplyService::GetSaveAndApplyDailyReset().DailyClaimCount, 1);
}

TEST_P(BossSupply, IsFreeForWhoNeedsNoAd) {
    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    Open();
    Picture("supply-no-ads");
    int coins = Coins(), diamonds = Diamonds();
    EXPECT_FALSE(player->Tap("ReceiveAward01")) << "nobody pays by mistake";
    EXPECT_TRUE(player->Tap("ReceiveAward"));
    // Compared at once, without waiting, as no advertisement stands between the tap and the money.
    EXPECT_GT(Coins(), coins);
    EXPECT_EQ(Diamonds(), diamonds);
}

// The ten minutes run out behind the settings. The button may come only after Return, and 1.5 plus
// 62 played seconds later it must have gone again by itself.
TEST_P(BossSupply, WaitsWhileSomethingElseIsOpen) {
    EXPECT_TRUE(player->Tap("SetBtn"));
    Application::AddBackgroundTime(600);
    player->Wait(1);
    EXPECT_FALSE(IsShown("SupplyBtn"));
    EXPECT_TRUE(player->Tap("Return"));
    player->Wait(1.5f);
    EXPECT_TRUE(IsShown("SupplyBtn"));
    player->Wait(62);
    EXPECT_FALSE(IsShown("SupplyBtn")) << "he does not wait for ever";
}

TEST_P(BossSupply, IsFoundAgainAfterALevelButNotAfterAnotherTab) {
    LevelSave::Get().LevelIndex = 1;  // the first one is a lesson
    LetHimKnock();
    EXPECT_TRUE(player->Tap("SetBtn"));
    player->Wait(0.5f);
    Picture("supply-behind-settings");
    bool wasHighQuality = GraphicsQualitySettings::IsHighQuality();
    // The switch is looked up below "HD", so that no other row's switch is meant. Comparing with
    // the old value works whichever quality the device began with.
    player->Press(
        *RectTransform::Of(*UIController::GetPage<UIMainMenu>()->Object().FindDeep("HD")->FindChild("Switch")));
    EXPECT_NE(GraphicsQualitySettings::IsHighQuality(), wasHighQuality) << "it lies below whatever opens";
    EXPECT_TRUE(player->Tap("Return"));
    player->Wait(0.5f);
    ASSERT_TRUE(player->StartLevel());
    player->Wait(1);
    ASSERT_TRUE(player->LeaveLevel());
    player->Wait(1.5f);
    EXPECT_TRUE(IsShown("SupplyBtn"));
    // Up to here he was found again after a level. Going to another tab and back is what ends his
    // visit.
    EXPECT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    EXPECT_TRUE(player->Tap("MainBtn"));
    player->Wait(1.5f);
    EXPECT_FALSE(IsShown("SupplyBtn"));
}

// ---- the gift ----

class Gift : public Offers {
protected:
    static constexpr int Weapon = 20030401;
    void WinItsLevel() {
        // Set on each call, because this is played twice in one test and must be the same level
        // both times.
        LevelSave::Get().LevelIndex = 3;
        ASSERT_TRUE(player->StartLevel());
        player->Wait(1);
        // Declares the level won without a fight; only the results page and the way back are
        // really played.
        LevelController::OnLevelCompleted();
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIComplete>(); }, 10));
        player->Wait(5);
        EXPECT_TRUE(player->Tap("Claim Button"));
        ASSERT_TRUE(player->WaitForLobby());
    }
    // The same device in other hands.
    void LogIn(const std::string& account) {
        // The order matters: progress is saved while the old account is still current, then the
        // account changes, then memory is filled from the new profile. Saving after the change
        // would put one player's progress under the other's name.
        SaveController::Save(true, false);
        PlayerProfileManager::AttachSdkAccount(account, "tourist");
        SaveController::ReloadFromCurrentProfile(false);
        // The lobby is built anew, so that it shows the profile just loaded.
        Scenes::Load("Game");
        player->Wait(2);
        ASSERT_TRUE(player->WaitForLobby());
    }
};

INSTANTIATE_TEST_SUITE_P(Screens, Gift, PlayScreens(), testing::PrintToStringParamName());

TEST_P(Gift, IsLeftOvernightAndClaimedOnce) {
    std::int64_t now = Clock::UtcTicks();
    // Time stands still unless the test adds to it, so the waits below do not count against the
    // gift's day.
    Clock::SetSource([&now] { return now; });
    EXPECT_FALSE(IsShown("GiftPack"));
    WinItsLevel();
    player->Wait(1.5f);
    Picture("gift-intro");
    player->Wait(4);
    now += 48 * Clock::TicksPerSecond;
    // A later victory must not start the countdown again, or the text below would read a full day.
    GiftPackAfterLevelRuntime::NotifyLevelCompletedFromLevelController();  // a floor of the tower
    player->Wait(0.1f);
    ASSERT_TRUE(player->Tap("GiftPack"));
    player->Wait(0.3f);
    Picture("gift");
    // 86400 - 48 = 86352 seconds, which is 23 hours, 59 minutes and 12 seconds.
    EXPECT_EQ(TextOf("TimeText"), "23:59:12");
    EXPECT_EQ(Owned(Weapon), 0);

    // Kept now, because the first LogIn replaces the current profile.
    std::string account = PlayerProfileManager::Current()->SdkUid;
    LogIn("somebody else");
    EXPECT_FALSE(IsShown("GiftPack"));
    LogIn(account);
    EXPECT_TRUE(IsShown("GiftPack"));
    // With the 48 seconds from before, more than a day has passed since the victory.
    now += 86400 * Clock::TicksPerSecond;
    Kill();
    Picture("gift-ready");
    EXPECT_TRUE(player->Tap("GiftPack"));
    EXPECT_EQ(Owned(Weapon), 1);
    // The weapon count stays at one after this tap and the Kill, so the gift and the note that it
    // was taken must be saved together.
    player->Tap("GiftPack");
    player->Wait(0.3f);
    Picture("gift-taken");
    Kill();
    EXPECT_EQ(Owned(Weapon), 1);
    EXPECT_FALSE(IsShown("GiftPack"));
    WinItsLevel();
    player->Wait(4);
    EXPECT_FALSE(IsShown("GiftPack"));
}

// ---- the shop's offers that last ----

class ShopOffers : public Offers {
protected:
    static constexpr int Ticket = 10000013;
    static constexpr std::int64_t Hour = 3600 * Clock::TicksPerSecond;

    void SetUp() override {
        // The division cuts the time down to midnight UTC and adds ten hours. The step of eight
        // hours in the pass test then goes from 10:00 to 18:00, with no change of day in it.
        now = Clock::UtcTicks() / (24 * Hour) * (24 * Hour) + 10 * Hour;
        // Set before the game starts, so that it never sees the real time and then a jump to ten
        // o'clock.
        Clock::SetSource([this] { return now; });
        Offers::SetUp();
        ExperienceController::SetLevelDev(5);
        CurrencyController::Substract(CurrencyType::Diamonds, Diamonds());
    }
    // Looked up on each call, because Kill destroys the pages and a reference kept across it would
    // point to nothing.
    static SceneObject& Part(std::string_view name) {
        return *UIController::GetPage<UIShoppingMenu>()->Object().FindDeep(name);
    }
    void OpenShopAt(std::string_view name) {
        EXPECT_TRUE(player->Tap("Shop"));
        player->Wait(0.5f);
        ScrollTo(*RectTransform::Of(Part(name)));
        player->Wait(1);
    }

    std::int64_t now = 0;
};

INSTANTIATE_TEST_SUITE_P(Screens, ShopOffers, PlayScreens(), testing::PrintToStringParamName());

TEST_P(ShopOffers, ThePassIsBoughtPaysEveryEightHoursAndRunsOut) {
    OpenShopAt("VIPPrivilege");
    Picture("pass");
    EXPECT_TRUE(player->Tap("BuyVip"));
    EXPECT_EQ(VipMonthlyCard::GetVipRemainingDays(), 0) << "too poor";
    // Exactly the price: after the purchase and the Kill no diamond may be left.
    CurrencyController::Add(CurrencyType::Diamonds, 600);
    EXPECT_TRUE(player->Tap("BuyVip"));
    Kill();
    EXPECT_EQ(Diamonds(), 0);
    EXPECT_EQ(VipMonthlyCard::GetVipRemainingDays(), 30);
    EXPECT_TRUE(PlayerPrivilegeService::HasSkipAdsPrivilege());
    EXPECT_TRUE(PlayerPrivilegeService::HasMainChestDiamondCostDiscountPrivilege());

    int tickets = Owned(Ticket);
    OpenShopAt("VIPPrivilege");
    Picture("pass-owned");
    EXPECT_TRUE(player->Tap("ReceiveAwardBtn"));
    // The second tap must bring nothing: 300 diamonds and five tickets are one payment.
    player->Tap("ReceiveAwardBtn");
    EXPECT_EQ(Diamonds(), 300);
    EXPECT_EQ(Owned(Ticket), tickets + 5);
    player->Wait(0.5f);
    Picture("pass-claimed");
    EXPECT_FALSE(Part("DiamondsTiosText").IsActive()) << "they come only once";
    ASSERT_TRUE(Part("EachTime").IsActive());
    EXPECT_THAT(Part("EachTime").GetComponentInChildren<Label>()->Text(), testing::HasSubstr("x1"));
    // The next payment falls due. It is one ticket and no diamonds, hence 5 + 1 = 6 tickets and
    // still 300.
    now += 8 * Hour;
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("ReceiveAwardBtn"));
    player->Tap("ReceiveAwardBtn");
    EXPECT_EQ(Diamonds(), 300);
    EXPECT_EQ(Owned(Ticket), tickets + 6);

    // Beyond the 30 days bought, and the game keeps running: the privilege and the buttons must
    // change without a restart.
    now += 30 * 24 * Hour;
    player->Wait(0.5f);
    EXPECT_FALSE(PlayerPrivilegeService::HasSkipAdsPrivilege());
    EXPECT_FALSE(Part("ReceiveAwardBtn").IsActive());
    EXPECT_TRUE(Part("BuyVip").IsActive());
}

TEST_P(ShopOffers, NoAdvertisementsForGood) {
    EXPECT_TRUE(player->Tap("No Ads Button"));
    player->Wait(0.5f);
    Picture("no-ads");
    EXPECT_TRUE(player->Tap("Remove Button"));
    EXPECT_FALSE(PlayerPrivilegeService::HasSkipAdsPrivilege());
    // The price is 900, so 100 are left.
    CurrencyController::Add(CurrencyType::Diamonds, 1000);
    EXPECT_TRUE(player->Tap("Remove Button"));
    player->Tap("Remove Button");
    Kill();
    EXPECT_EQ(Diamonds(), 100);
    EXPECT_TRUE(PlayerPrivilegeService::HasSkipAdsPrivilege());
    EXPECT_FALSE(player->Tap("No Ads Button"));

    // Parcels, too, are opened at once.
    PlatformStandIn::behaviour.hasAds = false;
    constexpr int SmallParcel = 70010101;
    ChestSlotController::AddChest(SmallParcel, {}, {});
    player->Wait(0.3f);
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    Picture("no-ads-parcel");
    // No advertisement can be had at this point, so the parcel opens only if none is asked for.
    EXPECT_TRUE(player->Tap("ADOpen"));
    player->Wait(0.3f);
    EXPECT_TRUE(UIController::GetPage<UIMainMenu>()->IsCovered());
    // This state is static and outlives the test, so the defaults are put back for the next one.
    PlatformStandIn::behaviour = {};
}

TEST_P(ShopOffers, WeaponsAreEarnedAdByAd) {
    constexpr int First = 20050401;
    OpenShopAt("WeaponPurchase");
    Picture("weapons");
    SceneObject& price = *Part("WeaponPurchase").FindChild("WeaponCard01/BuyText");
    ShoppingMenuSave& save = ShoppingMenuSave::Get();
    // The full path names the text of the first card; the bare name could also fit another card.
    EXPECT_TRUE(player->Tap(PathOf(price)));
    ASSERT_TRUE(player->WaitUntil([&] { return save.WeaponPurchaseAdWatched01 == 1; }, 60));
    player->Wait(2);
    Picture("weapon-one-ad");
    // One short of what the table asks, so that the next advertisement is the last: for a row that
    // needs 5, the counter stands at 4.
    save.WeaponPurchaseAdWatched01 =
        ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::WeaponPurchase, 1).front()->NeedAd - 1;

    // Without room no advertisement begins.
    Kit::FillBackpack();
    EXPECT_TRUE(player->Tap(PathOf(price)));
    player->Wait(0.5f);
    ASSERT_TRUE(UIController::IsDisplayed<UIBtnsConfirmTips>());
    UIController::HidePage<UIBtnsConfirmTips>();
    // Room for exactly one weapon, the one about to be earned.
    InventoryFlowRuntime::Model().ExpandCapacity(InventoryTab::Weapons, 1);

    EXPECT_TRUE(player->Tap(PathOf(price)));
    ASSERT_TRUE(player->WaitUntil([] { return Owned(First) == 1; }, 60));
    player->Wait(2);
    Picture("weapon-earned");
    EXPECT_TRUE(UIController::IsDisplayed<UIGetItemList>());
    // The counter starts again for the next weapon, which has already taken the place of the
    // earned one.
    EXPECT_EQ(save.WeaponPurchaseAdWatched01, 0);
    EXPECT_EQ(save.WeaponPurchaseGoodsId01, 503);
}

}
