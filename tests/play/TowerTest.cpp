/*
 * Plays the tower from its page in the lobby: floors are chosen, fought or swept with paid
 * privileges, and the save is checked after a victory, a defeat, a departure, a refused start and
 * a killed game. The tests tap named buttons and compare row ids and the number of tickets.
 * TrialChallengeRowId is the next floor to be won, ActiveTrialChallengeRowId the one being played.
 * Each test runs once for each PlayScreen, on a game of its own whose folder is named after the
 * screen.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/pages/tower/UISpoilsOfWarPanel.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/StageTitle.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/LevelPlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

// In the lobby, where the tower has just opened, with five tickets.
class Tower : public testing::TestWithParam<PlayScreen> {
protected:
    // Progress is written into the running game after Start, which has just loaded an empty
    // folder. The five tickets are the sum from which the later counts are reckoned.
    void SetUp() override {
        std::filesystem::remove_all(folder);
        Start(folder);
        ExperienceController::SetLevelDev(10);
        Save().WorldIndex = 1;
        Save().LevelIndex = 2;
        InventoryFlowRuntime::Model().UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 5);
        player->Wait(0.3f);
    }
    // Serves SetUp, and also a test that goes on from another folder. ASSERT_TRUE returns from its
    // function and can't be used in a constructor, so the game starts here.
    void Start(const std::filesystem::path& dataFolder) {
        player.reset();
        player.emplace(dataFolder, 1080, GetParam().height);
        GetParam().Apply();
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
    }
    void OpenTower() {
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
        ASSERT_TRUE(player->Tap("Chanllenge"));
        ASSERT_TRUE(UIController::IsDisplayed<UITrialTower>());
        player->Wait(0.3f);
    }
    // Names that the lobby behind has as well.
    void TapOnPage(const std::string& name) { EXPECT_TRUE(player->Tap("UITrialTower/content/" + name)) << name; }
    // The number is put behind a zero, so 2 taps PropItemDescription02. A second tap on the same
    // privilege takes it back, which some tests rely on.
    void Switch(int privilege) { TapOnPage("PropsTab/PropItemDescription0" + std::to_string(privilege)); }
    template <class Page>
    void ExpectPage(float seconds = 10) {
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<Page>(); }, seconds))
            << typeid(Page).name();
    }
    // Needs a floor that has been started. The blow of 1e7 is for those alive one second after
    // play begins; LevelPlayer then has 60 s for what remains and the way out. The last wait gives
    // the victory page time before its buttons are tapped.
    void BeatEverybodyAndLeave() {
        player->WaitUntil([] { return LevelController::IsGameplayActive(); }, 3);
        player->Wait(1);
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->TakeDamage(1e7f, {}, {0, 0, 1});
        EXPECT_TRUE(LevelPlayer(*player).Play(60));
        ExpectPage<UIComplete>();
        player->Wait(5);
    }
    // The page has more than one start button, Start without a paid privilege and needStart with
    // one, so the text is read from the one that is active.
    static std::string StartText() {
        return UIController::GetPage<UITrialTower>()
            ->GetActiveStartBattleButton()
            ->GetComponentInChildren<Label>()
            ->Text();
    }
    void Picture(const std::string& name) { player->Picture("tower-" + name + "-" + GetParam().name); }
    static LevelSave& Save() { return LevelSave::Get(); }
    static int Tickets() {
        return InventoryFlowRuntime::Model().GetItemCount(TrialLevelFlowService::TrialPrivilegeItemId());
    }

    // Declared before the player, so it is there when the game starts on it and outlives the game.
    const std::filesystem::path folder = TestData("tower") / GetParam().name;
    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, Tower, PlayScreens(), testing::PrintToStringParamName());

TEST_P(Tower, TwoFloorsAreClimbedAndOneIsSwept) {
    OpenTower();
    Picture("first");
    // Below the first floor there is nothing to sweep, so the privilege doesn't take hold: the
    // plain Start is tapped next, and the floor is fought.
    Switch(2);
    player->Wait(0.3f);
    Picture("nothing-to-sweep");
    TapOnPage("Start");
    ExpectPage<UIGame>();
    EXPECT_EQ(Save().ActiveTrialChallengeRowId, 10001);
    player->Wait(1);
    Picture("floor");

    // He is beaten once on purpose: a floor allows the free revive as well, and can still be won
    // after it.
    player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(1e6f); }, 10);
    ExpectPage<UIGameOver>();
    player->Wait(1.5f);
    ASSERT_TRUE(player->Tap("FreeBtn"));
    ExpectPage<UIGame>();
    BeatEverybodyAndLeave();
    Picture("won");
    // Floor 10001 is won, so 10002 is next, while LevelIndex still has the 2 from SetUp.
    EXPECT_EQ(Save().TrialChallengeRowId, 10002);
    EXPECT_EQ(Save().LevelIndex, 2) << "the campaign stays where it is";
    ASSERT_TRUE(player->Tap("Claim Button"));

    OpenTower();
    Switch(1);
    Switch(3);
    player->Wait(0.4f);
    Picture("privileges");
    EXPECT_EQ(StartText(), LanguageTable::Get("label_challenge"));
    TapOnPage("needStart");
    ExpectPage<UIGame>();
    // Tickets are taken when the floor starts, not when it is won: the two privileges together
    // cost three, and 5 - 3 = 2.
    EXPECT_EQ(Tickets(), 2);
    // The phone kills the game in the middle of the floor.
    SaveController::Save(true, false);
    // The folder is copied while the floor is still being played, and a new game starts on the
    // copy. It finds what a killed game would find, without an orderly departure having been
    // written.
    std::filesystem::remove_all(TestData("tower-killed") / GetParam().name);
    std::filesystem::create_directories(TestData("tower-killed"));
    std::filesystem::copy(folder, TestData("tower-killed") / GetParam().name, std::filesystem::copy_options::recursive);
    Start(TestData("tower-killed") / GetParam().name);
    // The floor was never finished, so its three tickets are back, 2 + 3 = 5, and the same floor
    // is still to be won.
    EXPECT_EQ(Tickets(), 5);
    EXPECT_EQ(Save().TrialChallengeRowId, 10002);

    OpenTower();
    Switch(1);
    Switch(3);
    TapOnPage("needStart");
    ExpectPage<UIGame>();
    BeatEverybodyAndLeave();
    Picture("won-parcel");
    EXPECT_EQ(Save().TrialChallengeRowId, 10003);
    // With the third privilege the victory page has OpenButton, which leads to the lobby with the
    // parcel already opening. Without it the button is Claim Button, as after the first floor.
    ASSERT_TRUE(player->Tap("OpenButton"));
    ASSERT_TRUE(player->WaitForLobby());
    player->Wait(1);
    EXPECT_TRUE(UIController::GetPage<UIMainMenu>()->IsCovered()) << "the parcel opens at once";
    EXPECT_EQ(Tickets(), 2);
    Picture("parcel");
    // How many taps the parcel takes is left open: LotteryBG is tapped again and again, for up to
    // 20 s, until ReceiveBtn can be tapped. Only that second tap decides whether the wait is over.
    player->WaitUntil(
        [this] {
            player->Tap("LotteryBG");
            return player->Tap("ReceiveBtn");
        },
        20);
    player->Wait(1);
    // Two tickets are left but the sweep below costs three, so one is added.
    InventoryFlowRuntime::Model().UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 1);
    int tickets = Tickets();  // there may have been some in the parcel

    OpenTower();
    Switch(1);
    Switch(2);
    player->Wait(0.3f);
    Picture("sweep");
    EXPECT_EQ(StartText(), LanguageTable::Get("label_sweep")) << "there is no fight";
    TapOnPage("needStart");
    // One second is enough, because the tap leads straight to the victory page with no level in
    // between.
    ExpectPage<UIComplete>(1);
    EXPECT_EQ(Tickets(), tickets - 3);
    // With 10003 still to be won, the sweep goes to 10002. Its luxury drop id must have reached
    // the chest, which is what the first privilege pays for.
    std::string betterParcels = std::to_string(TrialLevelTable::Get(10002)->PassBoxsLuxuryDropIds.front());
    EXPECT_EQ(LevelController::LastLootChest().passStringParams, std::vector{betterParcels}) << "as paid for";
    // A swept floor gives its parcel but no progress, neither in the tower nor in the campaign.
    EXPECT_EQ(Save().TrialChallengeRowId, 10003);
    EXPECT_EQ(Save().LevelIndex, 2);
    player->Wait(5);
    Picture("swept");
    ASSERT_TRUE(player->Tap("Claim Button")) << "nobody has paid for opening it";
    ASSERT_TRUE(player->WaitForLobby());
}

TEST_P(Tower, ARefusedStartChangesNothing) {
    Save().TrialChallengeRowId = 10003;
    OpenTower();
    TapOnPage("LevelTips/btnPreLevelSwitch");
    Switch(1);
    Switch(2);
    Switch(3);
    player->Wait(0.4f);
    Picture("all-privileges");
    // Taking the sweep off brings the page back to his own floor, which is why the switch to the
    // floor before is tapped again further down.
    Switch(2);
    InventoryFlowModel& model = InventoryFlowRuntime::Model();
    // As many pieces as the tab has slots, so it is full whatever it held before. The start is
    // then refused although privileges are switched on, and no ticket may be gone.
    model.AddItem(20010101, model.GetSlotCapacity(InventoryTab::Weapons), 1);
    TapOnPage("LevelTips/btnPreLevelSwitch");
    TapOnPage("needStart");
    player->Wait(0.4f);
    Picture("backpack-full");
    EXPECT_EQ(Save().TrialChallengeRowId, 10003);
    EXPECT_EQ(Tickets(), 5);
    // Cancel here doesn't lead back to the tower: its page closes and the recycling page opens,
    // where room can be made.
    ASSERT_TRUE(player->Tap("Cancel"));
    EXPECT_FALSE(UIController::IsDisplayed<UITrialTower>());
    ExpectPage<UIRecycle>(1);
}

// Also who goes back to an old one.
TEST_P(Tower, LeavingAFloorLosesItsTicketsOnly) {
    Save().TrialChallengeRowId = 10004;
    OpenTower();
    // Three taps, for 4, 3 and 2, lead from 10004 down to 10001.
    for (int floor = 4; floor > 1; --floor) TapOnPage("LevelTips/btnPreLevelSwitch");
    Switch(1);
    TapOnPage("needStart");
    ExpectPage<UIGame>();
    EXPECT_EQ(Save().ActiveTrialChallengeRowId, 10001);
    player->Wait(1);
    // The first round goes back from the question by gamepad, and play must go on. The second
    // leaves the loop with the question still open, to be confirmed below.
    for (bool isSure : {false, true}) {
        ASSERT_TRUE(player->Tap("PauseBtn"));
        player->Wait(0.5f);
        ASSERT_TRUE(player->Tap("LeaveBtn"));
        player->Wait(0.5f);
        Picture("leave");
        if (isSure) break;
        player->TakeGamepad();
        player->Press(GamepadButton::East);  // back
        player->Wait(1);
        EXPECT_TRUE(LevelController::IsGameplayActive());
    }
    ASSERT_TRUE(player->Tap("UIBtnsConfirmTips/Cancel/abandonbg"));
    OpenTower();
    // The first privilege cost one ticket, which stays lost: 5 - 1 = 4. Playing 10001 has not
    // moved the floor that is next, 10004.
    EXPECT_EQ(Tickets(), 4);
    EXPECT_EQ(Save().TrialChallengeRowId, 10004);
    Picture("too-strong");
}

TEST_P(Tower, OnlyFloorsBelowHisOwnAreSwept) {
    Save().TrialChallengeRowId = 10003;
    OpenTower();
    // The expected name is made from the table row, so the check doesn't depend on the language.
    auto expectFloor = [](int id) {
        EXPECT_EQ(Scenes::Find("UITrialTower")->FindDeep("LevelNameText")->GetComponent<Label>()->Text(),
                  StageTitle::OfFloor(*TrialLevelTable::Get(id)));
    };
    // Switching the sweep on moves the page from 10003 to 10002, the highest floor that can be
    // swept; switching it off at the end moves it back, even from 10001.
    Switch(2);
    player->Wait(0.3f);
    Picture("sweeps-below");
    expectFloor(10002);
    // The result of this tap is ignored, because the button may not be there to tap. What counts
    // is that the floor stays the same.
    player->Tap("UITrialTower/content/LevelTips/btnNextLevelSwitch");
    expectFloor(10002);
    TapOnPage("LevelTips/btnPreLevelSwitch");
    expectFloor(10001);
    Switch(2);
    expectFloor(10003);
}

TEST_P(Tower, ALostFloorKeepsItsName) {
    auto textOn = [](const UIPage& page, const char* name) {
        return page.Object().FindDeep(name)->GetComponent<Label>()->Text();
    };
    OpenTower();
    TapOnPage("Start");
    ExpectPage<UIGame>();
    std::string title = textOn(*UIController::GetPage<UIGame>(), "Progress Text");
    // Find gives npos for a text that is missing, so the two positions differ when the title has
    // the floor in one of the languages, and are equal when it has neither.
    EXPECT_NE(title.find("Floor 1"), title.find("第1层"));
    int floor = Save().TrialChallengeRowId;
    ASSERT_TRUE(player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(1e6f); }, 10));
    // Nobody taps anything on the offer to revive, so the time allowed has to cover its running
    // out.
    ExpectPage<UIFailPanel>(20);
    // The title was read during the fight, because the active row id is back at 0 by now and no
    // longer tells which floor was lost.
    EXPECT_EQ(textOn(*UIController::GetPage<UIFailPanel>(), "LevelCountText"), title);
    EXPECT_EQ(Save().ActiveTrialChallengeRowId, 0);
    EXPECT_EQ(Save().TrialChallengeRowId, floor) << "still to be won";
}

TEST_P(Tower, SpoilsOfLevelsAndFloors) {
    ASSERT_TRUE(player->Tap("TipsBtn"));
    ASSERT_TRUE(UIController::IsDisplayed<UISpoilsOfWarPanel>());
    player->Wait(0.5f);
    Picture("spoils-lobby");
    // The middle of a screen 1080 wide, close to its edge and so outside the panel.
    player->Press(Vector2{540, 60});
    EXPECT_FALSE(UIController::IsDisplayed<UISpoilsOfWarPanel>()) << "a tap beside it closes it";
    OpenTower();
    TapOnPage("Top/TipsBtn");
    player->Wait(0.5f);
    Picture("spoils-floor");
}

}
