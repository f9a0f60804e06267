/*
 * Runs the real game on an emptied save folder and uses its lobby through taps on named buttons,
 * timed waits and looks at the scene. Where playing up to a state would take too long, a test
 * writes the campaign, level or currency straight into the game's shared models and lets the page
 * catch up. The waits are part of what is checked: many expectations hold just during a slide or a
 * message, others after it.
 */
#include "engine/audio/Audio.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "engine/ui/text/Label.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/SaveController.h"
#include "game/world/level/LevelController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The game sits in an optional so that a test can end it and start another on the same folder.
class Lobby : public testing::Test {
protected:
    void Open(int height = 1920) {
        // Cleared before the game starts, so it finds no saves. A running game has to be reset
        // before Open is called again, or its folder would vanish beneath it.
        std::filesystem::remove_all(folder);
        player.emplace(folder, 1080, height);
        // A failed ASSERT leaves this helper alone; the test that called it runs on.
        ASSERT_TRUE(player->WaitForLobby());
    }
    void StandAt(int world, int level) {
        auto& campaign = LevelSave::Get();
        campaign.WorldIndex = world;
        campaign.LevelIndex = level;
        // The save's fields are written directly, so the page is told to read them again.
        UIController::GetPage<UIMainMenu>()->RefreshDisplayValues();
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-lobby";
    std::optional<GamePlayer> player;
};

}

TEST_F(Lobby, ATabWithoutPageSaysThatItIsStillToCome) {
    Open();
    EXPECT_TRUE(player->Tap("Reward"));
    EXPECT_TRUE(Scenes::Find("Dialog Box"));
    // Nobody closes the box; it has to go by itself within this time.
    player->Wait(2);
    EXPECT_FALSE(Scenes::Find("Dialog Box"));
    // Opens the box once more, so that there is one to clear away when the level starts.
    player->Tap("Reward");
    EXPECT_TRUE(player->StartLevel());
    EXPECT_FALSE(Scenes::Find("Dialog Box")) << "it would stay over the whole run";
}

TEST_F(Lobby, WhatIsLockedBearsAPadlockUntilItOpens) {
    Open();
    auto isLocked = [](const char* button) { return Scenes::Find(button)->FindChild("Lock")->IsActive(); };
    auto isTold = [] { return Scenes::Find("FloatTips") != nullptr; };
    EXPECT_TRUE(isLocked("Shop"));
    ASSERT_TRUE(player->Tap("Shop"));
    EXPECT_TRUE(isTold());
    player->Wait(0.6f);
    ASSERT_TRUE(player->Tap("Equip"));
    EXPECT_FALSE(isTold()) << "the message belongs to the page that he has left";
    player->Wait(0.5f);
    EXPECT_TRUE(isLocked("Make"));
    // Level 3 is enough for Shop and Make, and the refresh hands out the unlocks that are due.
    ExperienceController::SetLevelDev(3);
    FunctionUnlockModel::RefreshAllPendingUnlocks();
    player->Wait(2);
    EXPECT_FALSE(isLocked("Shop"));
    EXPECT_FALSE(isLocked("Make"));
    EXPECT_TRUE(isLocked("Reward")) << "it is still to come";
}

TEST_F(Lobby, TabsSlideToTheirPageAndBack) {
    Open();
    const SceneObject& main = *UIController::GetPage<UIMainMenu>()->Object().FindChild("Main");
    const auto& page = *UIController::GetPage<UIInventoryMain>();
    // Taken before the first slide, as the measure for all later positions.
    float restingPlace = page.Object().LocalPosition().x;

    player->Tap("Equip");
    player->Wait(0.1f);
    EXPECT_LT(page.Object().LocalPosition().x, restingPlace) << "it comes from the side of its tab";
    // Falls into the middle of the slide, where the press must not start a level.
    player->Tap("StarBtn");
    EXPECT_FALSE(LevelController::IsGameplayActive()) << "another tab is opening";
    player->Wait(0.5f);
    EXPECT_FALSE(main.IsActive());
    EXPECT_EQ(page.Object().LocalPosition().x, restingPlace);
    player->Tap("MainBtn");
    player->Wait(0.1f);
    EXPECT_TRUE(page.Canvas()->IsShown()) << "it is seen until it has left";
    player->Wait(0.5f);
    EXPECT_TRUE(main.IsActive());
    EXPECT_FALSE(page.Object().IsActive());
    EXPECT_TRUE(player->StartLevel());
    // Called by code during a level, with no wait before the check: the page has to stand in its
    // place already.
    UIController::GetPage<UIMainMenu>()->SelectEquipmentTab();
    EXPECT_EQ(page.Object().LocalPosition().x, restingPlace) << "from elsewhere it opens at once";
}

TEST_F(Lobby, PressesThatAreRefusedAreSilent) {
    Open();
    player->Wait(1);
    std::string click = AudioController::AudioClips().ButtonSound()->Name();
    auto clicksOf = [&](const char* button) {
        // Listens for this one press. The clicks are counted before the wait, so later sounds
        // don't matter.
        SoundCapture sounds;
        EXPECT_TRUE(player->Tap(button));
        int clicks = sounds.Count(click);
        player->Wait(1);
        return clicks;
    };
    EXPECT_EQ(clicksOf("MainBtn"), 0) << "it is open already";
    EXPECT_EQ(clicksOf("Shop"), 0) << "it is locked";
    EXPECT_EQ(clicksOf("Reward"), 1) << "a bubble answers";
    EXPECT_EQ(clicksOf("Equip"), 1);
    EXPECT_EQ(clicksOf("MainBtn"), 1);
    InventoryFlowRuntime::Model().AddItem(20010101, 30, 1);
    EXPECT_EQ(clicksOf("StarBtn"), 0) << "the backpack is full";
    // The same press on a fresh save has to click, which shows that the added items were what
    // silenced it.
    player.reset();
    Open();
    player->Wait(1);
    EXPECT_EQ(clicksOf("StarBtn"), 1);
}

TEST_F(Lobby, TheStartButtonJumpsWhenNothingHappens) {
    Open();
    auto size = [] { return Scenes::Find("StarBtn")->FindChild("Row")->LocalScale().x; };
    auto hasJumped = [&] { return size() > 1.02f; };
    // Four idle seconds pass, then the tap starts the count anew. The jump has to come between 5
    // and 7 seconds after the tap; had the tap not counted, it would come within the first 5.
    player->Wait(4);
    player->Tap("Task");
    EXPECT_FALSE(player->WaitUntil(hasJumped, 5));
    EXPECT_TRUE(player->WaitUntil(hasJumped, 2));
    // A press during the jump puts the button back to its exact size at once.
    player->Tap("Task");
    EXPECT_EQ(size(), 1);
}

TEST_F(Lobby, WhatBeginsAnewIsToldOnce) {
    Open();
    // Finishes level index 5 of the given world and returns what the bubble says a second later,
    // or an empty text if it is hidden. Seven seconds on, the bubble has to be gone, so one beat
    // can't leak into the next.
    auto beat = [this](int world, int round) {
        StandAt(world, 5);
        LevelSave::Get().MainCampaignLoopCount = round;
        LevelController::IncreaseLevelInSave();
        player->Wait(1);
        const SceneObject* news = Scenes::Find("News")->FindChild("Bubble");
        std::string said = news->IsActive() ? news->GetComponentInChildren<Label>()->Text() : "";
        player->Wait(7);
        EXPECT_FALSE(news->IsActive());
        return said;
    };
    EXPECT_EQ(beat(0, 0), "") << "the next land is new";
    // With a loop count of 0, the end of world 1 announces round 2.
    EXPECT_EQ(beat(1, 0), LanguageTable::Format("label_next_round", 2));
    EXPECT_EQ(beat(5, 2), LanguageTable::Get("label_story_won"));
}

// Whatever it says is what a new start in that language would say.
TEST_F(Lobby, AnotherLanguageChangesEveryText) {
    auto texts = [this] {
        player->Wait(1.5f);
        // Labels are keyed by their parent's and their own name. Those that share a key are strung
        // together with semicolons, so none of them is lost.
        std::map<std::string, std::string> all;
        for (Label* label : Scenes::FindAll<Label>())
            if (const Engine::Canvas* canvas = Canvas::Of(label->Object()); canvas && canvas->IsShown())
                all[label->Object().Parent()->Name() + "/" + label->Object().Name()] += label->Text() + ";";
        return all;
    };
    Open();
    // The values are set while English is shown, so their texts are first made in that language
    // and then have to change.
    LanguageTable::SetCurrentLanguageColumnName("en");
    CurrencyController::Add(CurrencyType::Coins, 60000);
    CurrencyController::Add(CurrencyType::Diamonds, 20000);
    ExperienceController::SetLevelDev(10);
    player->Wait(1);
    LanguageTable::SetCurrentLanguageColumnName("cn");
    auto changed = texts();
    // The second start must find the same coins and level. That is also why the game is started by
    // hand here: Open would clear the folder.
    SaveController::Save(true, false);
    player.reset();
    player.emplace(folder, 1080, 1920);
    ASSERT_TRUE(player->WaitForLobby());
    EXPECT_EQ(changed, texts());
}

// To be laid beside the design: build/pictures/play/lobby-*.png.
TEST_F(Lobby, Pictures) {
    Open();
    LanguageTable::SetCurrentLanguageColumnName("en");
    player->Wait(1);
    player->Picture("lobby-first");
    // Worlds count from 0 in the save and from 1 in the names of the pictures: land 2 shows
    // world_3.
    for (int land = 2; land < 6; ++land) {
        StandAt(land, 0);
        player->Wait(0.5f);
        EXPECT_EQ(Scenes::Find("MapIcon")->GetComponent<Image>()->CurrentSprite()->Path(),
                  fmt::format("world_{}", land + 1));
        player->Picture(fmt::format("lobby-land-{}", land + 1));
    }
    StandAt(1, 3);
    player->Wait(0.5f);
    player->Picture("lobby-en");
    LanguageTable::SetCurrentLanguageColumnName("cn");
    player->Picture("lobby-cn");
    LevelSave::Get().MainCampaignLoopCount = 2;
    ExperienceController::SetLevelDev(10);
    StandAt(5, 5);
    player->Wait(0.6f);
    player->Picture("lobby-boss");
    LanguageTable::SetCurrentLanguageColumnName("en");
    player->Picture("lobby-boss-en");
    // Ends the first game before Open clears its folder and starts one on a taller screen.
    player.reset();

    Open(2400);
    Screen::SetNotch({0, 80, 0, 0});
    LanguageTable::SetCurrentLanguageColumnName("en");
    StandAt(1, 3);
    EXPECT_TRUE(player->Tap("Reward"));
    player->Wait(0.5f);
    player->Picture("lobby-tall");
}

}
