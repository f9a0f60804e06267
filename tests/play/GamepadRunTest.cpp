/*
 * Plays the game with gamepad buttons and checks that they reach the level, the pages and the way
 * back. The first test goes through a whole run, the second hammers one button against a full
 * backpack, the third opens and leaves page after page. Each starts from an emptied data folder
 * and waits for the lobby before its first press. The presses depend on which control has the
 * focus, so their order and number matter, and so do the pauses in which a page opens.
 */
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/services/AudioController.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/Kit.h"
#include "tests/play/LevelPlayer.h"

namespace Tolvane {

using namespace Engine;

using enum GamepadButton;

// From the start of the program through a level and back, and nothing else is touched.
TEST(GamepadRun, ThroughALevelAndBack) {
    std::filesystem::remove_all(TestData("gamepad"));
    GamePlayer player(TestData("gamepad"), 1080, 1920);
    player.TakeGamepad();
    ASSERT_TRUE(player.WaitForLobby());
    player.Wait(1);
    player.Press(PadUp);
    player.Picture("gamepad-lobby");
    player.Press(South);
    ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 2));

    LevelPlayer level(player);
    // One defeat is allowed: South then accepts what is offered and the second attempt has to
    // succeed.
    if (!level.Play(150)) {
        player.Wait(2);
        player.Picture("gamepad-revive");
        player.Press(South);
        ASSERT_TRUE(level.Play(150));
    }
    player.Wait(5);
    player.Picture("gamepad-victory");
    // The number of pages after a victory is left open. South is pressed up to five times, with 3
    // s for each page to pass, until the menu is displayed.
    for (int i = 0; i < 5 && !UIController::IsDisplayed<UIMainMenu>(); ++i) {
        player.Press(South);
        player.Wait(3);
    }
    ASSERT_TRUE(player.WaitForLobby());
}

TEST(GamepadRun, WhoHammersWithAFullBackpackBuysNoRoom) {
    std::filesystem::remove_all(TestData("gamepad-full"));
    GamePlayer player(TestData("gamepad-full"), 1080, 1920);
    player.TakeGamepad();
    ASSERT_TRUE(player.WaitForLobby());
    CurrencyController::Add(CurrencyType::Diamonds, 1000);
    Kit::FillBackpack(InventoryTab::Weapons);
    player.Wait(1);
    // Read after the gift of 1000, so that any purchase shows as a difference.
    int diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    // Twenty presses 0.3 s apart run into the question of more room. They have to end in the
    // backpack without having paid for it.
    for (int press = 0; press < 20; ++press) {
        player.Press(South);
        player.Wait(0.3f);
    }
    EXPECT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), diamonds);
    // After a second without a press the same button does buy, so the hammering is held back but a
    // deliberate press is not.
    player.Wait(1);
    player.Press(South);
    EXPECT_LT(CurrencyController::Get(CurrencyType::Diamonds), diamonds) << "wanted";
}

TEST(GamepadRun, PauseAndEveryPageCanBeLeft) {
    std::filesystem::remove_all(TestData("gamepad-pages"));
    GamePlayer player(TestData("gamepad-pages"), 1080, 1920);
    ASSERT_TRUE(player.WaitForLobby());
    ExperienceController::SetLevelDev(10);
    // A reference to the living save, so the level started below is the one set here.
    auto& campaign = LevelSave::Get();
    campaign.WorldIndex = 1;
    campaign.LevelIndex = 2;
    // Every press is followed by a second of play, so the next one meets a page that has finished
    // opening or closing.
    auto press = [&](GamepadButton button) {
        player.Press(button);
        player.Wait(1);
    };
    player.Wait(1);
    press(South);
    // This page does not always come; where it does, East closes it and the level goes on.
    if (UIController::IsDisplayed<WeaponTryOutPanelPage>()) press(East);
    ASSERT_TRUE(LevelController::IsGameplayActive());
    press(Start);
    player.Picture("gamepad-pause");
    // North opens the settings from the pause, and the pad then finds the music and turns it down.
    // East goes back to the pause and West leaves the level.
    press(North);
    press(PadDown);
    press(PadLeft);
    EXPECT_NEAR(AudioController::GetVolume(AudioType::Music), 0.4f, 1e-3f);
    player.Picture("gamepad-pause-settings");
    press(East);
    press(West);
    ASSERT_TRUE(player.WaitForLobby());
    player.Wait(1);

    press(Start);
    // The steps follow the order of the controls on the page, so a control added or moved there
    // changes how many are needed.
    for (GamepadButton button : {PadLeft, PadDown, PadDown, PadDown, PadDown, South}) press(button);
    EXPECT_NEAR(AudioController::GetVolume(AudioType::Sound), 0.4f, 1e-3f);
    player.Picture("gamepad-settings");
    for (GamepadButton button : {PadDown, PadDown, South}) press(button);
    // The game stays in Chinese from here on. What follows goes by object names and page types,
    // which do not change with the language.
    EXPECT_TRUE(LocalizedNumberFormatter::IsChineseLanguage());
    press(East);

    press(North);
    EXPECT_TRUE(UIController::IsDisplayed<UITrialTower>());
    player.Picture("gamepad-tower");
    press(East);
    EXPECT_FALSE(UIController::IsDisplayed<UITrialTower>());

    press(LeftShoulder);
    EXPECT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
    player.Picture("gamepad-equipment");
    for (const char* way : {"Recycle", "Make"}) {
        // These two are reached by touch, which works beside the gamepad because this player did
        // not give it up.
        EXPECT_TRUE(player.Tap(way));
        player.Wait(1);
        // Either page is accepted for either button; what counts is that East closes it again.
        EXPECT_TRUE(UIController::IsDisplayed<UIRecycle>() || UIController::IsDisplayed<UIWorkshopMain>());
        press(East);
        EXPECT_FALSE(UIController::IsDisplayed<UIRecycle>() || UIController::IsDisplayed<UIWorkshopMain>()) << way;
    }
    press(LeftTrigger);
    EXPECT_TRUE(UIController::IsDisplayed<UIShoppingMenu>());
    press(RightShoulder);
    EXPECT_TRUE(UIController::GetPage<UIMainMenu>()->IsMainTabSelected());
}

}
