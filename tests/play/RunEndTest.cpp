/*
 * Plays runs to their end by death, victory or leaving, and checks which page follows and what the
 * player keeps. The RunEnd fixture starts a fresh game and enters a level; its helpers kill the
 * heroine, clear rooms or tap in a rhythm, and the tests then press real buttons and compare
 * currencies, parcels and pages. Many tests are about presses at the wrong moment, which must
 * neither spend anything nor skip a page. Progress, currencies and rewards are reached through
 * static services, so amounts are mostly read beforehand and compared as differences. The two
 * RunStart tests need no running level and make their own player.
 */
#include "engine/Application.h"
#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/text/Label.h"
#include "game/flow/GameFlowService.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/GameMVCContext.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/TimeScaleDeathEffect.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/ItemTableSceneDropBehavior.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// How runs end, pressed through on the pages themselves.
class RunEnd : public testing::Test {
protected:
    // Uses EXPECT and not ASSERT, because the fatal checks of GoogleTest return from the function,
    // which a constructor does not allow.
    RunEnd() {
        std::filesystem::remove_all(TestData("run-end"));
        player.emplace(TestData("run-end"), 1080, 1920);
        EXPECT_TRUE(Reaches<UIMainMenu>());
        LevelSave::Get().LevelIndex = 1;  // the first one is a lesson
        EXPECT_TRUE(player->StartLevel());
        player->Wait(1);
    }
    // The behaviour is static and would otherwise carry a changed advertisement over into the next
    // test.
    ~RunEnd() override { PlatformStandIn::behaviour = {}; }

    template <class Page>
    bool Reaches(float seconds = 10) {
        return player->WaitUntil([] { return UIController::IsDisplayed<Page>(); }, seconds);
    }
    // Hits her again until a hit counts, since she can't be hurt for a while after a revival. The
    // press on the pause button right afterwards must not open the pause page. The last wait is
    // there because the revive page ignores presses at first.
    void Die() {
        player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(100000); }, 10);
        player->PressAtOnce(GamePlayer::PlaceOf("PauseBtn"));
        EXPECT_GT(Time::Scale(), 0) << "the pause page would be gone before he has read it";
        EXPECT_TRUE(Reaches<UIGameOver>());
        player->Wait(1.5f);
    }

    // What the revive page says that she would go on for.
    static const SceneObject* FindStake() {
        // Looked up anew for each check, on the page that is shown now.
        return UIController::GetPage<UIGameOver>()->Object().FindDeep("ParcelText");
    }

    // Leaves rooms without fighting, so the enemies of the last room are still alive afterwards.
    void GoToLastRoom() {
        while (LevelController::DoesNextRoomExist()) {
            LevelController::OnPlayerExitLevel();
            player->Wait(2);
        }
    }
    static void BeatEverybody() {
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->TakeDamage(1e7f, {}, {0, 0, 1});
    }

    // Ends at the question whether to leave. There "Cancel" gives up the run and "OK" stays in it;
    // the caller has to answer.
    void LeaveByPause() {
        ASSERT_TRUE(player->Tap("PauseBtn"));
        player->Wait(0.5f);
        ASSERT_TRUE(player->Tap("LeaveBtn"));
    }

    // As one does who plays on, or wants to get through all pages.
    void TapOn(Vector2 place, float seconds) {
        // Measured in unscaled time, so that the tapping also ends while a page holds the game at
        // scale 0.
        for (float end = Time::UnscaledNow() + seconds; Time::UnscaledNow() < end; player->Wait(0.16f))
            player->PressAtOnce(place);
    }

    // Until he has seen for so long what it does.
    void TapOnUntil(const std::function<bool()>& isSeen, float secondsToSee, Vector2 place, float rhythm) {
        // Counts in steps of the rhythm, and a press itself takes 0.04 s of each step: at 0.25 the
        // wait is 0.21 s, and 1.5 s of seeing take six taps. The time seen is summed up and need
        // not be in one piece. After 20 s without enough of it the check below fails.
        constexpr float Patience = 20;
        float seen = 0;
        for (float tapped = 0; seen < secondsToSee && tapped < Patience; tapped += rhythm) {
            player->PressAtOnce(place);
            player->Wait(rhythm - 0.04f);
            if (isSeen()) seen += rhythm;
        }
        EXPECT_GE(seen, secondsToSee) << "it never came";
    }

    // Goes through the lobby, so that the next round of a loop begins with a new run.
    void PlayAgain() {
        GameFlowService::ExitToMenu();
        player->Wait(1);
        ASSERT_TRUE(player->StartLevel());
        player->Wait(1);
    }

    std::optional<GamePlayer> player;
};

TEST(RunStart, AFloorThatIsMissingLeadsBackToTheLobby) {
    constexpr int Nowhere = 999999;
    std::filesystem::remove_all(TestData("run-start"));
    GamePlayer player(TestData("run-start"), 1080, 1920);
    ASSERT_TRUE(player.WaitForLobby());
    auto tickets = [] {
        return InventoryFlowRuntime::Model().GetItemCount(TrialLevelFlowService::TrialPrivilegeItemId());
    };
    InventoryFlowRuntime::Model().UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 5);
    // Read after the update, so the test doesn't depend on how many tickets there were before.
    int owned = tickets();
    for (bool isSwept : {false, true}) {
        SCOPED_TRACE(isSwept ? "swept" : "played");
        // Two tickets are paid before the floor turns out to be missing. Being back at the old
        // count below means that they were returned, whether the run was played or swept.
        TrialLevelFlowService::PayTickets(2);
        TrialLevelFlowService::BeginTowerRun(Nowhere);
        GameMVCContext::EnsureGameState().TrialSweepSkipCombat = isSwept;
        LevelController::SetPendingTrialLevelId(Nowhere);
        GameFlowService::LeaveMenuForWantedRun();
        player.Wait(1);
        EXPECT_TRUE(UIController::IsDisplayed<UIMainMenu>());
        EXPECT_FALSE(UIController::IsDisplayed<UIGame>());
        EXPECT_FALSE(TrialLevelFlowService::IsTowerRun());
        EXPECT_EQ(tickets(), owned);
    }
    // Nothing of the failed runs may be left pending, or this start would lead to the missing
    // floor again.
    EXPECT_TRUE(player.StartLevel()) << "the next one can be played";
}

TEST(RunStart, BeginsAtTheFirstTap) {
    std::filesystem::remove_all(TestData("run-start"));
    GamePlayer player(TestData("run-start"));
    ASSERT_TRUE(player.WaitForLobby());
    player.Wait(1);
    player.PressAtOnce(GamePlayer::PlaceOf("StarBtn"));
    // Checked without a wait: from the first tap on, presses are caught, so a second one can't
    // reach the lobby.
    EXPECT_TRUE(Overlay::CatchesPresses());
}

TEST_F(RunEnd, PauseHoldsTheRunAndLeavesItWithTheCoins) {
    int coins = CurrencyController::Get(CurrencyType::Coins),
        diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    LevelController::OnCoinPicked(70);
    // When this effect ends it must not set the time going again under the pause page; hence the
    // second look at the scale after 2 s.
    TimeScaleDeathEffect::Play();  // its slow motion ends meanwhile
    player->PressAtOnce(GamePlayer::PlaceOf("PauseBtn"));
    EXPECT_EQ(Time::Scale(), 0);
    player->Wait(2);
    EXPECT_EQ(Time::Scale(), 0);
    // A visit to the settings and back must return to the pause page, where the run can still be
    // resumed.
    ASSERT_TRUE(player->Tap("SetBtn"));
    player->Wait(0.3f);
    ASSERT_TRUE(player->Tap("Return"));
    player->Wait(0.3f);
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    EXPECT_EQ(Time::Scale(), 1);
    player->Wait(0.5f);
    // Diamonds and a parcel are collected besides the 70 coins. Leaving keeps the coins and loses
    // the diamonds.
    LevelController::OnDiamondPicked(8);
    LevelRewardSessionService::RegisterParcel(70010201);
    LeaveByPause();
    player->Wait(0.5f);
    player->Picture("page-pause-loss");
    ASSERT_TRUE(player->Tap("UIBtnsConfirmTips/Cancel/abandonbg")) << "he is told what he would lose";
    EXPECT_TRUE(Reaches<UIMainMenu>());
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + 70);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), diamonds);
}

// Another window comes in front, or the phone is laid aside.
TEST_F(RunEnd, WhoLooksAwayMissesNothing) {
    // Losing the focus opens the pause page, and getting it back does not close it.
    Application::ChangeFocus(false);
    player->Wait(0.1f);
    EXPECT_EQ(Time::Scale(), 0);
    Application::ChangeFocus(true);
    player->Wait(0.5f);
    EXPECT_EQ(Time::Scale(), 0) << "until he says so";
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    EXPECT_EQ(Time::Scale(), 1);
    player->Wait(0.5f);
    // A phone may hide the game first, and tell of its focus when it is back.
    Application::ChangePause(true);
    Application::ChangeFocus(false);
    Application::ChangePause(false);
    Application::ChangeFocus(true);
    player->Wait(0.5f);
    // One tap has to be enough, although the game was both hidden and out of focus.
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    player->Wait(0.5f);

    // With the free revival used up, the page offers the advertisement instead.
    LevelSave::Get().FirstFreeReviveConsumed = true;
    Die();
    Application::ChangeFocus(false);
    // Longer than the 11 s within which the page otherwise gives way to defeat. The countdown must
    // stand still while nobody is looking.
    player->Wait(15);
    EXPECT_TRUE(UIController::IsDisplayed<UIGameOver>());
    Application::ChangeFocus(true);
    EXPECT_TRUE(player->Tap("ADBtn"));
    player->Wait(1);
    Application::ChangeFocus(false);  // on phones the advertisement has it
    EXPECT_TRUE(Reaches<UIGame>());
    player->Wait(0.1f);
    Application::ChangeFocus(true);
    // Losing the focus during the advertisement must not leave the revived run paused.
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(RunEnd, WhatIsLeavingTakesNoPress) {
    ASSERT_TRUE(player->Tap("PauseBtn"));
    player->Wait(0.5f);
    // The place is taken while the page is open, because the press comes when it is already
    // closing. If that press still counted, the question about leaving would come up or the run
    // would end.
    Vector2 leave = GamePlayer::PlaceOf("LeaveBtn");
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    player->PressAtOnce(leave);
    player->Wait(1);
    EXPECT_TRUE(UIController::IsDisplayed<UIGame>());
}

TEST_F(RunEnd, ALevelCanBeBegunAgain) {
    int coins = CurrencyController::Get(CurrencyType::Coins);
    // Coins of the run are not yet in the balance. Starting again drops them, so the death and
    // exit afterwards pay nothing.
    LevelRewardSessionService::RegisterCollectedCoins(70);
    GameFlowService::ReplayLevel();
    player->Wait(2);
    EXPECT_TRUE(Reaches<UIGame>());
    EXPECT_EQ(LevelRewardSessionService::CollectedCoins(), 0);
    Die();
    GameFlowService::ExitToMenu();
    EXPECT_TRUE(Reaches<UIMainMenu>());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins);
}

TEST_F(RunEnd, TwoRevivesThenDefeat) {
    GoToLastRoom();
    // With a parcel at stake and a revival still possible, the page has to say what she would go
    // on for.
    LevelRewardSessionService::RegisterParcel(70010201);
    Die();
    player->Picture("page-revive-parcel");
    EXPECT_TRUE(FindStake()->IsActive());
    EXPECT_TRUE(player->Tap("FreeBtn"));
    EXPECT_TRUE(Reaches<UIGame>(1));
    player->Wait(5);  // he can't be hurt at first

    // The run's own diamonds pay as well.
    LevelRewardSessionService::RegisterCollectedDiamonds(32);
    Die();
    EXPECT_TRUE(player->Tap("ReviveBtn"));
    EXPECT_TRUE(Reaches<UIGame>(1));
    EXPECT_EQ(LevelRewardSessionService::CollectedDiamonds(), 2);
    player->Wait(5);

    LevelRewardSessionService::RegisterCollectedCoins(70);
    // The 70 coins are registered with the run but not yet paid out, so this is the balance before
    // them.
    int coins = CurrencyController::Get(CurrencyType::Coins);
    Die();
    // The result is left unchecked on purpose: whether or not there is such a button, a third
    // revival must not happen.
    player->Tap("ReviveBtn");
    EXPECT_TRUE(UIController::IsDisplayed<UIGameOver>());
    // The room is won after her fall, but without a revival she can't collect the parcel any more,
    // so the page must not promise it.
    BeatEverybody();
    player->Wait(0.1f);
    EXPECT_FALSE(FindStake()->IsActive()) << "it is lost";
    player->Picture("page-revive-none-left");
    EXPECT_TRUE(Reaches<UIFailPanel>(11));
    EXPECT_EQ(DynamicDifficultySave::Get().GetFailStreak(LevelSave::Get().CampaignLevelKey()), 1)
        << "the next try is easier";
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + 70) << "also when the game is closed now";
    player->Wait(4);
    // At the starting level both ways are still locked, and a tap on them must leave the page
    // where it is.
    for (const char* locked : {"MakeWeapons", "PurchaseWeapons"}) {
        EXPECT_TRUE(player->Tap(locked));
        player->Wait(1);
        EXPECT_TRUE(UIController::IsDisplayed<UIFailPanel>()) << locked;
    }
    // Raised so that the same button now leads on.
    ExperienceController::SetLevelDev(10);
    EXPECT_TRUE(player->Tap("MakeWeapons"));
    player->Tap("CloseBtn");
    EXPECT_TRUE(Reaches<UIMainMenu>());
    // The same amount as on the defeat page: the way to the lobby must not pay the coins a second
    // time.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + 70);
}

// With a thumb, or with the buttons of a gamepad.
TEST_F(RunEnd, WhoStillPlaysWhenSheFallsSeesTheOffersFirst) {
    // Enough to pay for a revival, so a stray press on that button would close the page and be
    // noticed.
    CurrencyController::Add(CurrencyType::Diamonds, 1000);
    // The first round ends with the free revival, so that she can fall again in the second. The
    // second leaves the loop with the page still open for the last press.
    for (bool hasGamepad : {false, true}) {
        player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(100000); }, 10);
        ASSERT_TRUE(Reaches<UIGameOver>());
        float start = Time::UnscaledNow();
        for (int tap = 0; Time::UnscaledNow() < start + 0.75f; ++tap) {
            if (hasGamepad) player->Press(tap % 2 ? GamepadButton::East : GamepadButton::South);
            else player->PressAtOnce({200 + 340 * static_cast<float>(tap % 3), 300 + 90 * static_cast<float>(tap)});
            ASSERT_TRUE(UIController::IsDisplayed<UIGameOver>()) << tap << (hasGamepad ? " on a gamepad" : "");
        }
        // The thumb goes on reaching for the stick.
        for (int tap = 0; tap < 4 && !hasGamepad; ++tap) {
            player->PressAtOnce({540 + 60 * static_cast<float>(tap), 420});
            player->Wait(0.3f);
            ASSERT_TRUE(UIController::IsDisplayed<UIGameOver>()) << tap;
        }
        player->Wait(1.2f);
        if (hasGamepad) break;
        EXPECT_TRUE(player->Tap("FreeBtn"));
        EXPECT_TRUE(Reaches<UIGame>(1));
        player->Wait(5);
    }
    // After the quiet 1.2 s the same button that was ignored before gives up the revival.
    player->Press(GamepadButton::East);
    EXPECT_TRUE(Reaches<UIFailPanel>(1));
}

TEST_F(RunEnd, WhoTapsOnAndOnLosesAndPaysNothing) {
    ASSERT_TRUE(player->Tap("PauseBtn"));
    player->Wait(0.5f);
    Vector2 leave = GamePlayer::PlaceOf("LeaveBtn");
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    player->Wait(1);
    // Begins on the place of the leave button while the game still runs. The lost focus then
    // brings up the pause page under the tapping finger, which must not leave the run.
    TapOn(leave, 0.5f);
    Application::ChangeFocus(false);
    player->Wait(0.1f);
    Application::ChangeFocus(true);
    TapOn(leave, 2);
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    player->Wait(0.5f);

    CurrencyController::Add(CurrencyType::Diamonds, 1000);
    LevelSave::Get().FirstFreeReviveConsumed = true;
    constexpr Vector2 betweenHisGuns{540, 205};
    player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(100000); }, 10);
    // Taps 0.16 s apart never count here, however long they go on. Only after a pause of 0.7 s
    // does a press at the same place give up the revival.
    TapOn(betweenHisGuns, 6);
    EXPECT_TRUE(UIController::IsDisplayed<UIGameOver>());
    player->Wait(0.7f);
    player->PressAtOnce(betweenHisGuns);
    EXPECT_TRUE(Reaches<UIFailPanel>(1)) << "now he means it";

    GameFlowService::ExitToMenu();
    LevelSave::Get().WorldIndex = 0;
    LevelSave::Get().LevelIndex = 5;  // always gives a big parcel
    ASSERT_TRUE(player->StartLevel());
    player->Wait(1);
    LevelController::OnLevelCompleted();
    // The button comes up under the tapping finger. It must neither open the parcel for diamonds
    // nor be gone afterwards. The balance of 1000 also shows that no revival was bought above.
    TapOn({215, 150}, 8);  // "Open" comes up there
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 1000);
    EXPECT_TRUE(player->Tap("NewOpen"));
}

TEST_F(RunEnd, ASecondTapOnTheWayToTheShopBuysNothing) {
    ExperienceController::SetLevelDev(10);
    CurrencyController::Add(CurrencyType::Diamonds, 2000);
    constexpr Vector2 aboveThePrice{0, -155};  // the lower edge of "Go"; in the shop coins are sold there
    for (float delay : {0.04f, 0.2f, 0.4f, 0.6f, 0.8f}) {
        GameFlowService::OpenFailPanel();
        player->Wait(4);
        Vector2 place = GamePlayer::PlaceOf("PurchaseWeapons") + aboveThePrice;
        player->PressAtOnce(place);
        // A press takes 0.04 s by itself, so the shortest delay means two presses without a gap.
        player->Wait(delay - 0.04f);
        player->PressAtOnce(place);
        // The second tap must not keep her from the shop either, so reaching it is checked apart
        // from the diamonds.
        EXPECT_TRUE(Reaches<UIShoppingMenu>(2));
        player->Wait(1);
        EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 2000) << delay;
        PlayAgain();
    }
    // Whoever taps on and on may not even look at the shop.
    for (float rhythm : {0.1f, 0.15f, 0.2f, 0.25f}) {
        GameFlowService::OpenFailPanel();
        player->Wait(4);
        Vector2 place = GamePlayer::PlaceOf("PurchaseWeapons") + aboveThePrice;
        // The shop counts as seen only once presses get through to it; before that the tapping
        // could not buy anything anyway.
        auto isSeen = [] { return UIController::IsDisplayed<UIShoppingMenu>() && !Overlay::CatchesPresses(); };
        TapOnUntil(isSeen, 1.5f, place, rhythm);
        EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 2000) << "a tap every " << rhythm << " s";
        PlayAgain();
    }
}

TEST_F(RunEnd, AnAdThatOutlastsTheCountdownStillRevives) {
    LevelSave::Get().FirstFreeReviveConsumed = true;
    // Outlasts the 11 s within which an untouched page turns into defeat after Die().
    PlatformStandIn::behaviour.adSeconds = 12;
    Die();
    EXPECT_TRUE(player->Tap("ADBtn"));
    player->Wait(10);
    // Within the advertisement the countdown must not end the run, or the revival would come too
    // late.
    EXPECT_FALSE(UIController::IsDisplayed<UIFailPanel>());
    EXPECT_TRUE(Reaches<UIGame>());
}

TEST_F(RunEnd, WhoNeedsNoAdIsRevivedForFree) {
    LevelSave::Get().FirstFreeReviveConsumed = true;
    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    Die();
    player->Picture("page-revive-no-ads");
    // Although the first free revival is used up, the privilege makes further ones free, so the
    // button that costs diamonds must not be there.
    EXPECT_FALSE(player->Tap("ReviveBtn")) << "nobody pays by mistake";
    EXPECT_TRUE(player->Tap("FreeBtn"));
    EXPECT_TRUE(Reaches<UIGame>(1));
}

TEST_F(RunEnd, AnAdClosedTooEarlyRevivesNobody) {
    LevelSave::Get().FirstFreeReviveConsumed = true;
    Die();
    EXPECT_TRUE(player->Tap("ADBtn"));
    player->Wait(1);
    // Closed after about a second, it earns no revival, but the offer has to stay.
    player->CloseAdvertisement();
    player->Wait(1);
    EXPECT_TRUE(UIController::IsDisplayed<UIGameOver>());
    EXPECT_TRUE(player->Tap("ADBtn")) << "another one may be watched to its end";
    EXPECT_TRUE(Reaches<UIGame>());
}

TEST_F(RunEnd, VictoryOffersWhatWasLeftLying) {
    // Two drops, so that one can be picked up and the other is left for the offer on the victory
    // page.
    for (int amount : {3, 1})
        Drop::SpawnDropItem(DropData::OfCurrency(CurrencyType::Diamonds, amount), {0, 0, 12}, false, &Drop::ThrowItem);
    player->Wait(1);
    // The one diamond that is picked up below is counted in already; the three left lying are not.
    int diamonds = CurrencyController::Get(CurrencyType::Diamonds) + 1;
    int experience = LevelController::CurrentLevelData()->XPAmount();
    ASSERT_GT(experience, 0);
    LevelController::OnLevelCompleted();
    // The last one spawned, worth 1. Picking it up after the level is completed must still pay,
    // but must not add to the experience, which has to be exactly that of the level.
    Drop::ActiveObjects().back()->Pick();  // touched on the way out
    EXPECT_EQ(ExperienceController::CollectedExperiencePoints(), experience);
    ASSERT_TRUE(Reaches<UIComplete>());
    // Who taps on and on, just where it can be left, stops when he has seen what it is.
    constexpr float SecondsUntilCards = 0.4f, SecondsToSee = 0.45f;
    const SceneObject& leaveIt = *UIController::GetPage<UIComplete>()->Object().FindDeep("AbandonBG");
    // 0.4 + 0.45 = 0.85 s in steps of 0.15 s are six taps with the button in sight. They must not
    // give away the offer, which is still needed below.
    TapOnUntil([&] { return leaveIt.IsActive(); }, SecondsUntilCards + SecondsToSee, {335, 782}, 0.15f);
    player->Wait(3);
    player->Picture("page-victory-left-behind");
    // The parcel can't be reached before the offer is answered.
    EXPECT_FALSE(player->Tap("TreasureChest"));  // waits
    ASSERT_TRUE(player->Tap("GetBtn"));
    player->Wait(1);
    player->CloseAdvertisement();
    player->Wait(1);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), diamonds) << "closed too early";
    EXPECT_TRUE(player->Tap("GetBtn"));
    player->Wait(6);  // the ad
    // Only the advertisement watched to its end pays the three diamonds.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), diamonds + 3);
    player->Wait(3);
    player->Picture("page-victory-first");
    EXPECT_TRUE(player->Tap("Claim Button"));
    EXPECT_TRUE(Reaches<UIMainMenu>());
}

TEST_F(RunEnd, ANewParcelTakesThePlaceOfAnotherOne) {
    // Fills the slots, so that the parcel won next finds no place.
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::AddChest(70040301, {}, {});
    LevelController::OnLevelCompleted();
    ASSERT_GT(LevelController::LastLootChest().itemId, 0);
    player->Wait(4);
    player->Picture("page-victory-no-place");
    EXPECT_TRUE(player->Tap("ChangeTreasure"));
    player->Wait(0.5f);
    // Another one is chosen first, to show that the choice can still be changed.
    EXPECT_TRUE(player->Tap("TreasureBox02"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("TreasureBox01"));  // dimmed beside the chosen one
    // "OK" keeps the old parcel and goes back, so a box has to be chosen again. "Cancel" carries
    // out the exchange. In both rounds the slot is unchanged until the answer.
    for (const char* answer : {"OK", "Cancel"}) {
        EXPECT_TRUE(player->Tap("Change"));
        EXPECT_EQ(ChestSlotController::GetChestItemId(1), 70040301) << "a golden one is not given up unasked";
        player->Wait(0.5f);
        player->Picture(std::string("page-replace-larger-") + answer);
        ASSERT_TRUE(player->Tap(std::string("UIBtnsConfirmTips/") + answer + "/abandonbg"));
        player->Wait(0.5f);
        if (answer == std::string("OK")) EXPECT_TRUE(player->Tap("TreasureBox01"));
    }
    EXPECT_EQ(ChestSlotController::GetChestItemId(1), LevelController::LastLootChest().itemId);
    EXPECT_TRUE(Reaches<UIMainMenu>());
}

// Also without coins among it.
TEST_F(RunEnd, DefeatOffersAllThatWasLeftLying) {
    constexpr int Spring = 10010001, Cicada = 20050401, Level = 8, Pieces = 5;
    // A stackable item and a weapon with a level, both left lying and neither a currency.
    for (auto [item, level] : {std::pair(Spring, 1), {Cicada, Level}}) {
        DropData drop;
        drop.DropType = DropableItemType::Drop;
        drop.ItemTableItemId = item;
        drop.Amount = Pieces;
        drop.Level = level;
        Drop::SpawnDropItem(drop, {0, 0, 12}, false, &Drop::ThrowItem);
    }
    // A reference to the live model, so the later counts include what was taken in between.
    const InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    int springs = inventory.GetItemCount(Spring);
    Die();
    EXPECT_TRUE(Reaches<UIFailPanel>(11));
    player->Wait(2.5f);
    player->Picture("page-fail-left-behind");
    ASSERT_TRUE(player->Tap("GetBtn"));
    player->Wait(2);
    player->Picture("page-fail-taken");
    EXPECT_EQ(inventory.GetItemCount(Spring), springs + Pieces);
    std::vector<ItemData*> guns = inventory.GetItemDatas(InventoryTab::Weapons);
    auto gun = std::ranges::find(guns, Cicada, &ItemData::ItemId);
    ASSERT_NE(gun, guns.end());
    // The weapon has to come with the level of the drop and not begin at 1.
    EXPECT_EQ((*gun)->Attributes.TryGetInt(AttrKeys::InitLevel), Level);
}

TEST_F(RunEnd, AParcelThatWasPickedUpIsNotLostUnseen) {
    // The first round walks onto the parcel, the second lets it lie. Only in the first may the
    // defeat page speak of a lost parcel.
    for (bool isPickedUp : {true, false}) {
        DropData parcel;
        parcel.DropType = DropableItemType::Pass;
        parcel.ItemTableItemId = 70010301;
        parcel.Amount = 1;
        Drop::SpawnDropItem(parcel, {0, 0, 12}, false, &Drop::ThrowItem);
        player->Wait(1.5f);
        if (isPickedUp) {
            Vector3 place = Scenes::FindFirst<ItemTableSceneDropBehavior>()->Object().Position();
            // Takes only x and z from the parcel, which may lie above the floor, and puts the
            // heroine on height 0.
            CharacterBehaviour::GetBehaviour()->SetPosition({place.x, 0, place.z});
            player->Wait(0.5f);
            player->Picture("parcel-picked-up");
            LeaveByPause();
            player->Wait(0.5f);
            player->Picture("parcel-leave");
            // Stays in the run, so that the parcel can be lost by dying next.
            ASSERT_TRUE(player->Tap("UIBtnsConfirmTips/OK/abandonbg"));
            player->Wait(1);
            EXPECT_TRUE(LevelController::IsGameplayActive());
            EXPECT_EQ(Time::Scale(), 1);
        }
        Die();
        EXPECT_TRUE(Reaches<UIFailPanel>(11));
        EXPECT_EQ(UIController::GetPage<UIFailPanel>()->Object().FindDeep("Parcel")->IsActive(), isPickedUp);
        PlayAgain();
    }
    LevelRewardSessionService::RegisterParcel(70010301);
    LeaveByPause();
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("UIBtnsConfirmTips/Cancel/abandonbg"));
    EXPECT_TRUE(Reaches<UIMainMenu>());
}

// Whatever he holds.
TEST_F(RunEnd, AWonStageIsNotThrownAwayUnasked) {
    GoToLastRoom();
    BeatEverybody();
    // Without a parcel and with one, the question has to speak of the won stage.
    for (int parcel : {0, 70010201}) {
        LevelRewardSessionService::RegisterParcel(parcel);
        ASSERT_TRUE(player->Tap("PauseBtn"));
        player->Wait(1);
        constexpr Vector2 aboveTheAnswer{-205, 0};
        Vector2 leave = GamePlayer::PlaceOf("LeaveBtn") + aboveTheAnswer;
        // The first tap brings up the question, and the other three land just beside its answer.
        // None of them may answer it.
        for (int tap = 0; tap < 4; ++tap, player->Wait(0.33f)) player->PressAtOnce(leave);
        const SceneObject& question = UIController::GetPage<UIBtnsConfirmTips>()->Object();
        EXPECT_EQ(question.FindDeep("Des")->GetComponent<Label>()->Text(), LanguageTable::Get("leave_won"));
        // Stays, so that the second round can pause the same run again.
        ASSERT_TRUE(player->Tap("UIBtnsConfirmTips/OK/abandonbg"));
        player->Wait(1);
    }
}

// The last enemy falls after her, by what was still in the air.
TEST_F(RunEnd, WhoCanBeRevivedReadsThatTheStageIsWon) {
    GoToLastRoom();
    Die();
    // Nothing is at stake yet: she holds no parcel and there are still enemies.
    EXPECT_FALSE(FindStake()->IsActive());
    BeatEverybody();
    player->Wait(0.5f);
    player->Picture("page-revive-won");
    EXPECT_TRUE(FindStake()->IsActive());
    EXPECT_EQ(FindStake()->GetComponentInChildren<Label>()->Text(), LanguageTable::Get("leave_won"));
    EXPECT_TRUE(player->Tap("FreeBtn"));
    EXPECT_TRUE(Reaches<UIGame>(1));
    player->Wait(1);
    // With the room cleared, stepping onto the exit is enough to finish the level after the
    // revival.
    CharacterBehaviour::GetBehaviour()->SetPosition(ActiveRoom::ExitPoints()[0]->Object().Position());
    EXPECT_TRUE(Reaches<UIComplete>());
}

TEST_F(RunEnd, NoBetterParcelIsLostUnasked) {
    // The last stage of a land always gives the same one.
    constexpr int Small = 70010101, Big = 70010201, Golden = 70030301, LaterGolden = 70040301;
    struct {
        const char* name;
        int land, waiting;
        const char* answer;  // nothing: he isn't asked
        int given;
    } cases[] = {{"worth more", 0, Small, "Change", Big},
                 {"declined", 0, Small, "GoWithout", Small},
                 {"equal", 0, Big, "", Big},
                 {"golden, of a later land", 4, Golden, "Change", LaterGolden},
                 {"golden, of the same land", 4, LaterGolden, "", LaterGolden}};
    for (const auto& [name, land, waiting, answer, given] : cases) {
        SCOPED_TRACE(name);
        // The same parcel in each slot leaves no free place and makes slot 0 the one to look at
        // afterwards.
        for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::ReplaceChest(i, waiting, {}, {});
        LevelSave::Get().WorldIndex = land;
        LevelSave::Get().LevelIndex = 5;
        GameFlowService::ExitToMenu();
        ASSERT_TRUE(player->StartLevel());
        player->Wait(1);
        LevelController::OnLevelCompleted();
        player->Wait(6);
        EXPECT_TRUE(player->Tap("Claim Button"));
        player->Wait(0.5f);
        if (*answer) {
            const SceneObject& hint =
                *UIController::GetPage<UIComplete>()->Object().FindDeep("ChangePanel")->FindChild("Panel/Hint");
            EXPECT_EQ(hint.GetComponent<Label>()->Text(), LanguageTable::Get("label_replace_better"));
            player->Picture(std::string("page-replace-better-") + std::to_string(land));
            EXPECT_TRUE(player->Tap("UIComplete/ChangePanel/Panel/Close"));
            player->Wait(1);
            EXPECT_TRUE(UIController::IsDisplayed<UIComplete>()) << "diamonds may open it";
            // Closing the question decides nothing: the new parcel is still held without a slot,
            // and claiming asks once more.
            EXPECT_EQ(ChestSlotController::ChestWithoutSlot(), land == 0 ? Big : LaterGolden);
            EXPECT_TRUE(player->Tap("Claim Button"));
            player->Wait(0.5f);
            EXPECT_TRUE(player->Tap(std::string("UIComplete/ChangePanel/Panel/") + answer));
        }
        EXPECT_TRUE(Reaches<UIMainMenu>(2));
        EXPECT_EQ(ChestSlotController::GetChestItemId(0), given);
        // Whatever the answer, nothing may stay held without a slot after the page has been left.
        EXPECT_EQ(ChestSlotController::ChestWithoutSlot(), 0);
    }
}

TEST_F(RunEnd, DiamondsOpenTheParcelAtOnce) {
    // Sets up the victory page by hand, with a parcel that waits outside the slots, instead of
    // playing a level for it.
    ChestSlotController::KeepWithoutSlot(70010201, {}, {});
    UIController::GetPage<UIComplete>()->SetData({.droppedChestItemId = 70010201});
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIComplete>();
    player->Wait(4);
    int price = ChestInfoTable::GetByChestItemId(70010201)->DiamondSkipCost();
    // Brings the balance to one less than the price, whatever it was: with a price of 30 and 4
    // owned it adds 25, which makes 29.
    CurrencyController::Add(CurrencyType::Diamonds, price - 1 - CurrencyController::Get(CurrencyType::Diamonds));
    EXPECT_TRUE(player->Tap("NewOpen"));  // too poor
    player->Wait(1);
    EXPECT_TRUE(UIController::IsDisplayed<UIComplete>());
    CurrencyController::Add(CurrencyType::Diamonds, 1);
    EXPECT_TRUE(player->Tap("NewOpen"));
    // Exactly the price is taken, since the one diamond added before was the last one needed.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    EXPECT_EQ(ChestSlotController::ChestWithoutSlot(), 0) << "not given a second time";
    EXPECT_TRUE(Reaches<UIMainMenu>());
    player->Wait(1.5f);
    player->Picture("page-parcel-opened");
}

}
