/*
 * Checks the upper part of the lobby in the running game: the task line, the counters, the
 * experience bar, the settings and the icons that fly to their counters. Tests tap or call the
 * game's services, then compare the texts on the page with the state in the models. Since a
 * counter, a bar or a flying icon reaches its end over time, the moment of each look matters as
 * much as the value.
 */
#include "engine/scene/Resources.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/pages/console/UIGM.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Takes the first label on or below the named object. The name has to exist on the main page, as
// nothing is checked on the way.
std::string TextOf(std::string_view name) {
    return UIController::GetPage<UIMainMenu>()->Object().FindDeep(name)->GetComponentInChildren<Label>()->Text();
}

class LobbyTop : public testing::Test {
protected:
    // Starts from nothing, while Restart alone keeps the folder and with it what the last game has
    // saved.
    void Open(int height, const char* language) {
        std::filesystem::remove_all(folder);
        Restart(height, language);
    }
    void Restart(int height = 1920, const char* language = "en") {
        player.emplace(folder, 1080, height);
        LanguageTable::SetCurrentLanguageColumnName(language);
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 20));
        player->Wait(1);
    }
    const std::filesystem::path folder = TestData("lobby-top");
    std::optional<GamePlayer> player;
};

}

TEST_F(LobbyTop, ADoneTaskIsClaimedWithATapAndPaysIntoTheCounter) {
    Open(1920, "en");
    EXPECT_EQ(TextOf("TaskText"), "Clear stage 1-1");
    int coins = CurrencyController::Get(CurrencyType::Coins);
    // The task isn't done yet, so the tap is taken but the task stays the same.
    EXPECT_TRUE(player->Tap("Pill"));
    EXPECT_EQ(MainTaskService::CurrentState().TaskId, 1);

    // Reports the won level directly instead of playing it.
    MainTaskService::Report(MainTaskEventType::LevelCompleted, 1011, 0);
    player->Picture("lobby-task-done");
    EXPECT_TRUE(player->Tap("Pill"));
    EXPECT_EQ(MainTaskService::CurrentState().TaskId, 2);
    // The counter has to show the 100 coins right after the tap, whereas the text of the next task
    // is given two more seconds.
    EXPECT_EQ(TextOf("GoldIconPanel"), std::to_string(coins + 100));
    player->Wait(0.3f);
    player->Picture("lobby-task-claimed");
    player->Wait(2);
    EXPECT_EQ(TextOf("TaskText"), MainTaskService::CurrentState().TaskName);
    player->Picture("lobby-task-next");
}

TEST_F(LobbyTop, EveryTaskFitsOneLine) {
    Open(1920, "en");
    Label& name = *UIController::GetPage<UIMainMenu>()->Object().FindDeep("TaskText")->GetComponent<Label>();
    for (const char* language : {"en", "cn"}) {
        LanguageTable::SetCurrentLanguageColumnName(language);
        for (int index = 0; index < MainTaskTable::Count(); ++index) {
            // A blank save for each index, so no progress of the task before is left. The event is
            // raised by hand because the save is written past the service.
            MainTaskSave::Get() = {};
            MainTaskSave::Get().CurrentTaskIndex = index;
            MainTaskService::StateChanged.Raise();
            // Makes sure that the label already shows this task; otherwise the width of an older
            // text would be measured.
            ASSERT_EQ(name.Text(), MainTaskService::CurrentState().TaskName);
            EXPECT_LE(name.RenderedWidth(), RectTransform::Of(name.Object())->Width()) << name.Text();
        }
    }
}

TEST_F(LobbyTop, NothingBlinksWhileThePagesSlide) {
    Open(1920, "en");
    auto taskWidth = [] {
        return RectTransform::Of(*UIController::GetPage<UIMainMenu>()->Object().FindDeep("TaskBG"))->Width();
    };
    // The full width at rest, to which the line has to return after the slide.
    float whole = taskWidth();
    EXPECT_TRUE(player->Tap("Equip"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("MainBtn"));
    // Looks into the middle of the slide back, when the task line must still be folded up and the
    // leaving page must still take input.
    player->Wait(0.1f);
    EXPECT_EQ(taskWidth(), 0) << "it grows in when the lobby stands still";
    const SceneObject& button = *UIController::GetPage<UIInventoryMain>()->Object().FindDeep("Recycle");
    EXPECT_TRUE(CanvasGroup::AllowsInteraction(button)) << "else it looks switched off";
    player->Wait(1);
    EXPECT_EQ(taskWidth(), whole);
}

TEST_F(LobbyTop, AWonLevelIsStillADoneTaskAfterARestart) {
    Open(1920, "en");
    ASSERT_TRUE(player->StartLevel());
    // Leaving two rooms wins the first level, after which the saved level index is 1.
    for (int room = 0; room < 2; ++room) {
        player->Wait(1);
        LevelController::OnPlayerExitLevel();
    }
    player->Wait(0.5f);
    // Two restarts: the first finds the task done but unclaimed, and the tap pays 100. The second
    // finds task 2, and the tap pays nothing, so the reward can't be had twice.
    for (bool isClaimed : {false, true}) {
        player.reset();
        Restart();
        EXPECT_EQ(LevelSave::Get().LevelIndex, 1);
        EXPECT_EQ(MainTaskService::CurrentState().TaskId, isClaimed ? 2 : 1);
        int coins = CurrencyController::Get(CurrencyType::Coins);
        EXPECT_TRUE(player->Tap("Pill"));
        player->Wait(0.1f);
        EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + (isClaimed ? 0 : 100));
    }
}

TEST_F(LobbyTop, SettingsChangeTheLanguageOfTheWholeLobby) {
    Open(2400, "cn");
    // Kept in the first language, to show later that the lobby behind the settings has changed
    // too.
    std::string task = TextOf("TaskText");
    EXPECT_TRUE(player->Tap("SetBtn"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("LanguageBtn"));
    player->Wait(0.2f);
    player->Picture("lobby-settings-cn");
    EXPECT_TRUE(player->Tap("LanguageText02"));
    // The choice counts at once, without a restart.
    EXPECT_EQ(LanguageTable::GetCurrentLanguageColumnName(), "en");
    EXPECT_EQ(TextOf("LanguageText"), "English");
    EXPECT_NE(TextOf("TaskText"), task);
    EXPECT_TRUE(player->Tap("LanguageBtn"));
    player->Wait(0.2f);
    player->Picture("lobby-settings-en");
    EXPECT_TRUE(player->Tap("Return"));
    player->Wait(0.5f);
    EXPECT_FALSE(UIController::GetPage<UIMainMenu>()->IsCovered());
}

TEST_F(LobbyTop, GainedExperienceFliesIntoItsBar) {
    Open(1920, "en");
    // The experience is gained while the page is hidden, so the page still owes the flight when it
    // is shown. The bar therefore starts at 0/40 and reaches 30/40 after the stars have landed.
    UIController::HidePage<UIMainMenu>();
    ExperienceController::GainExperience(30);
    ExperienceController::ApplyExperience();
    UIController::ShowPage<UIMainMenu>();
    EXPECT_EQ(TextOf("EmpiricalPanel"), "0/40");
    player->Wait(0.7f);
    player->Picture("lobby-stars");
    player->Wait(1.5f);
    EXPECT_EQ(TextOf("EmpiricalPanel"), "30/40");
}

TEST_F(LobbyTop, FiveQuickPressesOfTheGearOpenTheDevelopersPage) {
    Open(1920, "en");
    auto press = [&](int times) {
        for (int i = 0; i < times; ++i) EXPECT_TRUE(player->Tap("SetBtn"));
    };
    // Four presses, a pause of more than five seconds and four more make eight, yet nothing opens:
    // the early ones have lapsed. Two further presses follow the last four without a pause, and
    // the page opens.
    press(4);
    player->Wait(5.1f);
    press(4);
    EXPECT_FALSE(UIController::IsDisplayed<UIGM>());
    press(2);
    EXPECT_TRUE(UIController::IsDisplayed<UIGM>());
}

TEST_F(LobbyTop, RewardsOfOtherFeaturesFlyToTheirCounter) {
    Open(1920, "en");
    UIMainMenu& page = *UIController::GetPage<UIMainMenu>();
    auto& fly = *page.Area<MainMenuRewardFly>();
    RectTransform& start = *RectTransform::Of(*page.Object().FindDeep("StarBtn"));
    Sprite* diamond = Resources::Load<Sprite>("icon_diamond");
    fly.PlayExternalRewardFlyAnimation({.start = &start,
                                        .itemId = CurrencyController::DiamondItemId,
                                        .icon = diamond,
                                        .iconCount = 1,
                                        .singleIconHoldSeconds = 0.5f,
                                        .targetOffset = {-100, 40}});
    // Still within the half second for which a single icon is held, so it has to lie exactly on
    // the start.
    player->Wait(0.4f);
    ASSERT_EQ(fly.Object().ChildCount(), 1);
    auto place = [&] { return RectTransform::Of(fly.Object().Child(0))->WorldCenter(); };
    EXPECT_EQ(place(), start.WorldCenter());
    // The icon is destroyed on arrival and can't be asked afterwards, so its place is noted at
    // each look while it exists.
    Vector3 lastSeen;
    player->WaitUntil(
        [&] {
            if (fly.Object().ChildCount() > 0) lastSeen = place();
            return fly.Object().ChildCount() == 0;
        },
        3);
    Vector3 target = fly.TargetOf(CurrencyController::DiamondItemId)->Transform().WorldCenter();
    // The last look comes before the icon is gone, so it may be a little short of the target.
    EXPECT_LT((lastSeen - target).Length(), 10);
    EXPECT_EQ(fly.Object().ChildCount(), 0);
}

}
