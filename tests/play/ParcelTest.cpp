#include "engine/core/Time.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/pages/results/UIComplete.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/platform/AdsManager.h"
#include "game/services/platform/HalvaneBridge.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"

namespace Tolvane {

using namespace Engine;

// Parcels of the first world, which hold coins and more.
constexpr int SmallParcel = 70010101, BigParcel = 70010201, GoldenParcel = 70010301;

// The name becomes part of the test's name through PrintTo, so it may hold only letters, digits
// and underscores.
struct ParcelScreen {
    const char* name;
    const char* language;
    int height;
};
// Found by the test library through the parameter's type, so it has to stay in the same namespace.
void PrintTo(const ParcelScreen& screen, std::ostream* out) { *out << screen.name; }

// In the lobby with three parcels.
class Parcels : public testing::TestWithParam<ParcelScreen> {
protected:
    void SetUp() override {
        std::filesystem::remove_all(folder);
        Start();
        // They fill slots 0, 1 and 2, which the lobby shows as TreasureBox01 to TreasureBox03.
        for (int parcel : {SmallParcel, BigParcel, GoldenParcel}) ChestSlotController::AddChest(parcel, {}, {});
    }
    // A test may have set a source that refers to its own local variable, which is gone by now.
    void TearDown() override { Clock::SetSource(nullptr); }
    void Start() {
        // The folder is not emptied here, so a test that calls this again goes on from its own
        // save.
        player.reset();
        player.emplace(folder, 1080, GetParam().height);
        LanguageTable::SetCurrentLanguageColumnName(GetParam().language);
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 20));
        player->Wait(1);
    }
    void Picture(const std::string& name) { player->Picture("parcel-" + name + "-" + GetParam().name); }
    // The tests read this as "a parcel is open", since the popup covers the main menu.
    static bool IsCovered() { return UIController::GetPage<UIMainMenu>()->IsCovered(); }
    // Card by card until the summary is there.
    void TapThroughCards(const char* wayOut = "ReceiveBtn") {
        // The condition itself taps, once each time it is asked, until the button for leaving is
        // active. Name the button that this summary will have: "ReceiveBtn" as a rule, "Twice" for
        // a player without advertisements, "ConfirmBtn" once doubled. With the wrong one it taps
        // until the 20 seconds are over.
        ASSERT_TRUE(player->WaitUntil(
            [this, wayOut] {
                player->Tap("LotteryBG");
                return UIController::GetPage<UIMainMenu>()->Object().FindDeep(wayOut)->IsActive();
            },
            20));
        player->Wait(2);
    }

    const std::filesystem::path folder = TestData("parcels");
    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, Parcels,
                         testing::Values(ParcelScreen{"en", "en", 1920}, ParcelScreen{"cn_tall", "cn", 2400}),
                         testing::PrintToStringParamName());

TEST_P(Parcels, WholeGunsAndCardsAreShownAndTaken) {
    constexpr int SummerCicada = 20050401;
    WeaponData& gun = *WeaponsController::GetWeapon("Weapon_SMG_003");
    WeaponData& pistol = *WeaponsController::GetWeapon("Weapon_Pistol_001");
    CharacterData& hero = *CharactersController::SelectedCharacter();
    // Read before the parcel opens, as the cards are checked by how many were added.
    int pistolCards = pistol.CardsAmount(), heroCards = hero.CardsAmount();
    // Opened without a slot, so the test decides exactly which three rewards come.
    UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>()->BeginDirectChestOpen(
        GoldenParcel, {{.Type = ChestRewardType::Weapon, .Amount = 1, .WeaponLevel = 3, .WeaponId = gun.ID()},
                       {.Type = ChestRewardType::WeaponCards, .Amount = 4, .WeaponId = pistol.ID()},
                       {.Type = ChestRewardType::HeroCards, .Amount = 2, .CharacterId = hero.ID()}});
    TapThroughCards();
    Picture("gun-and-cards");
    EXPECT_TRUE(player->Tap("ReceiveBtn"));
    // The weapon knows which piece in the backpack it stands for, so this also proves that the two
    // were linked.
    const ItemData* piece = InventoryFlowRuntime::Model().GetItemData(gun.InstanceId());
    ASSERT_TRUE(piece) << "the first of its kind is carried";
    EXPECT_EQ(piece->ItemId, SummerCicada);
    EXPECT_EQ(piece->Attributes.TryGetInt(AttrKeys::InitLevel), 3);
    EXPECT_EQ(pistol.CardsAmount(), pistolCards + 4);
    EXPECT_EQ(hero.CardsAmount(), heroCards + 2);
}

TEST_P(Parcels, WhoTapsOnSeesTheListAndTheOfferToDoubleIt) {
    constexpr int Cards = 13;  // as many as a golden one of the last lands holds
    auto& parcel = *UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>();
    parcel.BeginDirectChestOpen(GoldenParcel,
                                std::vector<ChestRewardResult>(Cards, {.Type = ChestRewardType::Coins, .Amount = 100}));
    const SceneObject &popup = parcel.Object(), &offer = *popup.FindDeep("Claim");
    player->Wait(1);
    // Thirteen presses without a pause lead to the last card and no further; one more must bring
    // the summary within 0.2 seconds.
    for (int card = 0; card < Cards; ++card) player->PressAtOnce({540, 200});
    player->Wait(0.8f);
    EXPECT_FALSE(popup.FindDeep("Summary")->IsActive()) << "the best comes last, and stays";
    player->PressAtOnce({540, 200});
    EXPECT_TRUE(player->WaitUntil([&] { return popup.FindDeep("Summary")->IsActive(); }, 0.2f)) << "a card for each";
    const float unit = static_cast<float>(GetParam().height) / 2;
    float secondsSeen = 0;
    // Adds up only the frames in which the offer was active, so the hurried taps below cannot hide
    // how long it was really to be seen.
    player->FrameEnded.Add([&] { secondsSeen += offer.IsActive() ? Time::UnscaledDelta() : 0; });
    for (int tap = 0; tap < 50 && IsCovered(); ++tap) {
        // At height 1920 this is y = 215, at 2400 it is 455. Fifty taps every 0.2 seconds give the
        // popup ten seconds to close.
        player->PressAtOnce({540, unit - 745});  // where "Claim" will be
        player->Wait(0.2f);
    }
    EXPECT_FALSE(IsCovered());
    EXPECT_GT(secondsSeen, 0.4f);
    const auto& page = *RectTransform::Of(popup);
    // Measured in the popup's own space, so the two areas can be compared although they have
    // different parents.
    auto boundsOf = [&](const char* part) { return page.BoundsOf(*RectTransform::Of(*popup.FindDeep(part))); };
    EXPECT_FALSE(boundsOf("Content").Overlaps(boundsOf("Claim"))) << "the last cards lie behind it";
}

TEST_P(Parcels, WhoTapsFromCardToCardAsksForNoAdvertisement) {
    auto& parcel = *UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>();
    parcel.BeginDirectChestOpen(GoldenParcel, {{.Type = ChestRewardType::Coins, .Amount = 100}});
    // The presses land where the offer will appear, at y = 420 or 660 depending on the height.
    const Vector2 offer{540, static_cast<float>(GetParam().height) / 2 - 540};
    // Over six seconds of steady tapping run through the card and into the summary. None of these
    // presses may count for the offer; only after a second of rest does the same spot start an
    // advertisement.
    for (int tap = 0; tap < 25; ++tap) {
        player->PressAtOnce(offer);
        player->Wait(0.25f);
        ASSERT_FALSE(AdsManager::IsShowing());
    }
    player->Wait(1);
    player->PressAtOnce(offer);
    player->Wait(1);
    ASSERT_TRUE(AdsManager::IsShowing()) << "a moment later he has seen what it is";
    player->CloseAdvertisement();
}

TEST_P(Parcels, TheNextPressAfterClaimStartsNoLevel) {
    player->TakeGamepad();
    auto& parcel = *UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>();
    // Two speeds, because a guard that waits a fixed time could hold for one and miss the other.
    for (float rhythm : {0.2f, 0.3f}) {
        parcel.BeginDirectChestOpen(GoldenParcel, {{.Type = ChestRewardType::Coins, .Amount = 100}});
        for (int press = 0; press < 50 && IsCovered(); ++press) {
            player->Press(GamepadButton::South);
            player->Wait(rhythm);
        }
        EXPECT_FALSE(IsCovered());
        // The habitual extra press, in the same rhythm, just after the popup has closed. If it
        // reached the lobby, a level would start and the main menu would be gone 1.5 seconds
        // later.
        player->Press(GamepadButton::South);
        player->Wait(1.5f);
        EXPECT_TRUE(UIController::IsDisplayed<UIMainMenu>()) << "a press every " << rhythm << " s";
    }
}

TEST_P(Parcels, OneIsStartedPaidForAndOpened) {
    // Shown anew, so that the parcels arrive in their slots once more for the picture.
    UIController::HidePage<UIMainMenu>();
    UIController::ShowPage<UIMainMenu>();
    player->Wait(0.3f);
    Picture("flight");
    player->Wait(1);
    Picture("waiting");

    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    Picture("preview-small");
    EXPECT_TRUE(player->Tap("TimeOpen"));
    EXPECT_TRUE(ChestSlotController::IsOpening(0));
    player->Wait(1);
    Picture("running");

    EXPECT_TRUE(player->Tap("TreasureBox03"));
    player->Wait(0.4f);
    Picture("preview-golden");
    // The first tap comes without enough diamonds and leaves the preview open, so the same button
    // can be tapped again once they are there.
    EXPECT_TRUE(player->Tap("DiamondOpen"));
    player->Wait(0.4f);
    Picture("too-dear");
    CurrencyController::Add(CurrencyType::Diamonds, 150);
    // Read after the gift of 150, so that the difference below is the price alone.
    int diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    EXPECT_TRUE(player->Tap("DiamondOpen"));
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), diamonds - 150);
    EXPECT_TRUE(IsCovered());
    player->Wait(1);
    Picture("closed");
    EXPECT_TRUE(player->Tap("LotteryBG"));
    player->Wait(0.7f);
    Picture("card");

    // The game is closed in the middle of it.
    auto opened = ChestSlotController::PendingOpenChest();
    ASSERT_TRUE(opened);
    // A parcel pays only when its rewards are taken: after the restart the balance must still be
    // this one, with the same parcel open by itself.
    int coins = CurrencyController::Get(CurrencyType::Coins);
    Start();
    EXPECT_TRUE(IsCovered());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins);
    TapThroughCards();
    Picture("summary");
    EXPECT_TRUE(player->Tap("ReceiveBtn"));
    player->Wait(0.5f);
    Picture("taken");
    EXPECT_FALSE(IsCovered());
    // Makes sure that the first reward is coins, or the sum below would compare unlike things.
    EXPECT_EQ(opened->rewards.front().DropItemId, CurrencyController::CoinItemId);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + opened->rewards.front().Amount);
    // The first two parcels are still there, so the golden one has freed the third slot.
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 2);
    Picture("one-empty");
}

TEST_P(Parcels, AnAdvertisementOpensOneAndAnotherDoublesIt) {
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    EXPECT_TRUE(player->Tap("ADOpen"));
    player->Wait(1);
    Picture("ad");
    // Broken off after a second, it must not open the parcel, but the parcel stays in its slot for
    // a second try.
    player->CloseAdvertisement();
    player->Wait(1);
    EXPECT_FALSE(IsCovered()) << "closed too early";
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    EXPECT_TRUE(player->Tap("ADOpen"));
    ASSERT_TRUE(player->WaitUntil(IsCovered, 60));
    player->Wait(1);
    int coins = CurrencyController::Get(CurrencyType::Coins);
    // Taken from the pending parcel before the offer is used, so that it still holds the single
    // amount.
    int expected = coins + 2 * ChestSlotController::PendingOpenChest()->rewards.front().Amount;
    TapThroughCards();
    Picture("summary-small");
    EXPECT_TRUE(player->Tap("Claim"));
    ASSERT_TRUE(player->WaitUntil(
        [] { return UIController::GetPage<UIMainMenu>()->Object().FindDeep("ConfirmBtn")->IsActive(); }, 60));
    player->Wait(0.5f);
    Picture("doubled");
    // Whoever closes the game now has not watched for nothing.
    Start();
    TapThroughCards("ConfirmBtn");
    // The doubling was saved before the restart, so it is neither lost nor offered a second time.
    EXPECT_FALSE(player->Tap("Claim"));
    EXPECT_TRUE(player->Tap("ConfirmBtn"));
    player->Wait(0.5f);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), expected);
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 0);
}

TEST_P(Parcels, AnotherOneMayOpenWhileOneIsBeingDoubled) {
    auto& parcel = *UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>();
    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    int coins = CurrencyController::Get(CurrencyType::Coins);
    parcel.BeginDirectChestOpen(GoldenParcel,
                                std::vector<ChestRewardResult>(6, {.Type = ChestRewardType::Coins, .Amount = 100}));
    // With the privilege the summary offers "Twice", so that is the button to wait for.
    TapThroughCards("Twice");
    EXPECT_TRUE(player->Tap("Claim"));
    player->Wait(0.3f);
    // Claimed, but not yet paid: the doubling is still being shown.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins);
    parcel.BeginDirectChestOpen(SmallParcel, {{.Type = ChestRewardType::Coins, .Amount = 10}});
    // Opening another parcel has to book the first at once, 6 x 100 x 2 = 1200, because the new
    // one takes its place as the pending parcel. Its own 10 coins are not paid yet.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + 1200);
    TapThroughCards("Twice");
    EXPECT_EQ(ChestSlotController::PendingOpenChest()->rewards.size(), 1u);
}

TEST_P(Parcels, NobodyHasToWaitForAnAdvertisement) {
    // Makes the parcel in slot 0 ready, so that a tap on its box opens it without a preview.
    ChestSlotController::CompleteOpeningWithoutCost(0);
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(1);
    TapThroughCards();
    int coins = CurrencyController::Get(CurrencyType::Coins);
    // The single amount: taking the parcel gives up the doubling that was asked for.
    int expected = coins + ChestSlotController::PendingOpenChest()->rewards.front().Amount;
    PlatformStandIn::behaviour.hasAds = false;
    EXPECT_TRUE(player->Tap("Claim"));
    player->Wait(2);
    Picture("waits-for-ad");
    EXPECT_TRUE(player->Tap("ReceiveBtn"));
    PlatformStandIn::behaviour.hasAds = true;
    // Advertisements are back and there is plenty of time for one, yet the request given up before
    // must bring neither a video nor more coins.
    player->Wait(20);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), expected);
}

TEST_P(Parcels, WhoSeesNoAdvertisementsHasTwiceAsMuchUnderHisThumb) {
    auto place = [](const char* button) {
        return RectTransform::Of(*UIController::GetPage<UIMainMenu>()->Object().FindDeep(button))->WorldCenter();
    };
    ChestSlotController::CompleteOpeningWithoutCost(0);
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(1);
    TapThroughCards();
    // Where the button lies for a player who does see advertisements; the later presses go to this
    // spot and not to a name.
    Vector3 usual = place("ReceiveBtn");
    int coins = CurrencyController::Get(CurrencyType::Coins);
    int expected = coins + 2 * ChestSlotController::PendingOpenChest()->rewards.front().Amount;

    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    // The parcel has not been taken, so it opens again after the restart, now with the privilege.
    Start();
    TapThroughCards("Twice");
    Picture("free-double");
    // The first press takes the double amount, the second, five seconds on, leaves the page.
    player->PressAtOnce({usual.x, usual.y});
    player->Wait(5);
    player->PressAtOnce({usual.x, usual.y});
    player->Wait(0.5f);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), expected);
}

// It would bring another one before this one has been seen.
TEST_P(Parcels, WhoOpensOneSeesNoAdvertisementForAnother) {
    PlatformStandIn::behaviour.hasAds = false;
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    EXPECT_TRUE(player->Tap("ADOpen"));
    player->Wait(0.5f);
    // The request for the first parcel is still waiting when the second one is opened.
    ChestSlotController::CompleteOpeningWithoutCost(1);
    EXPECT_TRUE(player->Tap("TreasureBox02"));
    player->Wait(1);
    ASSERT_TRUE(IsCovered());
    PlatformStandIn::behaviour = {};
    // Every slot for advertisements now reports that it has one. The waiting request must have
    // been dropped, or a video would start over the open parcel.
    for (std::string_view alias : AdsManager::RewardedAdSlotAliases)
        HalvaneBridge::OnAdLoadStateChanged.Raise({AdsManager::ResolveRewardedStubAdPosId(alias), AdLoadState::Cached});
    player->Wait(0.5f);
    EXPECT_FALSE(AdsManager::IsShowing());
    EXPECT_EQ(ChestSlotController::PendingOpenChest()->chestItemId, BigParcel);
}

TEST_P(Parcels, TheLastMinuteIsFree) {
    std::int64_t now = Clock::UtcTicks();
    Clock::SetSource([&now] { return now; });
    ChestSlotController::StartOpening(1);
    EXPECT_TRUE(player->Tap("TreasureBox02"));
    player->Wait(0.4f);
    EXPECT_FALSE(player->Tap("TimeOpen"));
    Picture("preview-running");
    // Moves the clock until 59 seconds remain: with 3600 left, it goes 3541 forward. The button
    // that could not be tapped before must now open the parcel at no cost.
    now += static_cast<std::int64_t>(ChestSlotController::GetRemainingSeconds(1) - 59) * Clock::TicksPerSecond;
    player->Wait(1);
    Picture("preview-free");
    EXPECT_TRUE(player->Tap("TimeOpen"));
    EXPECT_TRUE(IsCovered());
}

TEST_P(Parcels, AFasterOneCanStillBeOpenedAtOnce) {
    VipMonthlyCard::GrantVipMonthlyCard();
    // The case under test: with the card the whole duration is already below the limit at which a
    // running parcel offers only the time button. One not yet started must still offer to open at
    // once.
    ASSERT_LT(ChestSlotController::GetEffectiveOpenDurationSeconds(0),
              UIChestPreviewTips::TimeOpenOnlyRemainingSeconds);
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    player->Wait(0.4f);
    EXPECT_TRUE(player->Tap("ADOpen"));
    EXPECT_TRUE(IsCovered());
}

TEST_P(Parcels, AReadyOneWaitsForRoomInTheBackpack) {
    // Ready, but with a full backpack the tap may only bring up the notice; the parcel has to stay
    // in its slot.
    ChestSlotController::CompleteOpeningWithoutCost(1);
    player->Wait(0.3f);
    Picture("ready");
    Kit::FillBackpack();
    EXPECT_TRUE(player->Tap("TreasureBox02"));
    EXPECT_FALSE(IsCovered());
    player->Wait(0.3f);
    Picture("backpack-full");
    EXPECT_TRUE(player->Tap("Cancel"));  // to where weapons are recycled, and back
    player->Wait(1);
    EXPECT_TRUE(player->Tap("recycleBackButton"));
    player->Wait(1);
    EXPECT_TRUE(player->Tap("MainBtn"));
    player->Wait(1);
    // One free place for weapons is enough for the same parcel to open.
    InventoryFlowRuntime::Model().ExpandCapacity(InventoryTab::Weapons, 1);
    EXPECT_TRUE(player->Tap("TreasureBox02"));
    EXPECT_TRUE(IsCovered());
}

// One waits in the lobby, another was opened on the victory page.
TEST_P(Parcels, LevelsGiveThem) {
    // The player goes before its folder does. The parcels given by SetUp would take up the slots
    // that are counted here.
    player.reset();
    std::filesystem::remove_all(folder);
    Start();
    auto win = [this](const char* wayOut) {
        auto& save = LevelSave::Get();
        // Set for each victory, so that both are won in the same level and bring the same kind of
        // parcel.
        save.WorldIndex = 0;
        save.LevelIndex = 5;  // always gives a big one
        ASSERT_TRUE(player->StartLevel());
        player->Wait(1);
        LevelController::OnLevelCompleted();
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIComplete>(); }, 10));
        player->Wait(5);
        EXPECT_TRUE(player->Tap(wayOut));
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 10));
    };
    win("Claim Button");
    player->Wait(0.4f);
    Picture("won");
    player->Wait(1);
    // The parcel stays closed when the page is left this way; it took slot 0, so the first empty
    // one is 1.
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 1);

    CurrencyController::Add(CurrencyType::Diamonds, 40);
    win("NewOpen");
    EXPECT_TRUE(IsCovered());
    TapThroughCards();
    EXPECT_TRUE(player->Tap("ReceiveBtn"));
    player->Wait(0.5f);
    EXPECT_FALSE(IsCovered());
    // Still 1: the second parcel was opened on its way and has left no slot taken.
    EXPECT_EQ(ChestSlotController::FindEmptySlot(), 1);
}

}
