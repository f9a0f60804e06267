/*
 * Drives pages and widgets inside a running game, once for each screen of PlayScreens(). The
 * fixture starts a player on an emptied data folder and waits for the lobby. Most tests then clone
 * templates under the main canvas, register the pages among them, and press, tap and wait as a
 * person would; the last one loads the menu scene instead. Checks compare what is displayed with
 * the rules behind it, such as currencies, volumes and experience points.
 */
#include "engine/audio/AudioPlayer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/widgets/particles/UIParticleTrail.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/results/DroppedCardPanel.h"
#include "game/pages/spare/UIChestOpen.h"
#include "game/pages/spare/settings/UISettings.h"
#include "game/pages/spare/sidemenu/LevelProgressionPanel.h"
#include "game/pages/spare/sidemenu/MenuPanelButton.h"
#include "game/pages/spare/upgrades/UIWeaponPage.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

// Pages and widgets that no scene places, put over the lobby. Pictures: build/pictures/play/spare-*.png.
class SparePages : public testing::TestWithParam<PlayScreen> {
protected:
    // The folder goes before the player is made, so no progress of an earlier run is loaded. A
    // fatal ASSERT cannot be used in a constructor, so a lobby that fails to come is noted as a
    // failure and the test body still runs.
    SparePages() {
        std::filesystem::remove_all(TestData("spare-pages"));
        player.emplace(TestData("spare-pages"), 1080, GetParam().height);
        GetParam().Apply();
        EXPECT_TRUE(player->WaitForLobby());
    }
    // Gives back the clone, not the template. The path has to name a template that loads, and the
    // main canvas has to be there, as neither is checked.
    static SceneObject& Add(const std::string& path) {
        return Clone(*Resources::LoadTemplate(path), &UIController::MainCanvas()->Object());
    }
    void Picture(const std::string& name) { player->Picture("spare-" + name + "-" + GetParam().name); }

    // Optional because a plain member would be constructed before the constructor's body has
    // emptied the folder.
    std::optional<GamePlayer> player;
};

// The printed form of a PlayScreen becomes part of the test's name, so it must be unique and hold
// nothing but letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Screens, SparePages, PlayScreens(), testing::PrintToStringParamName());

TEST_P(SparePages, ButtonsAtTheSideOpenPagesAndPointAtWhatCanBeDone) {
    for (const char* page : {"Pages/UIStore", "Pages/UIWeaponPage", "Pages/UICharactersPanel"})
        UIController::RegisterPage(Add(page).GetComponent<UIPage>());
    // Registering must not show a page, so nothing but the main menu may be displayed yet. The
    // loop also passes when nothing is displayed.
    for (UIPage* page : UIController::DisplayedPages()) EXPECT_EQ(page, UIController::GetPage<UIMainMenu>());
    std::vector<MenuPanelButton*> buttons;
    SceneObject& menu = UIController::GetPage<UIMainMenu>()->Object();
    for (const char* name : {"Store", "Weapons", "Characters"}) {
        SceneObject& button = Clone(*Resources::LoadTemplate(std::string("Sidemenu/") + name), &menu);
        // The size is read before the button is pushed, so the three stand at heights 300, 130 and
        // -40.
        RectTransform::Of(button)->SetAnchoredPosition({440, 300 - 170 * static_cast<float>(buttons.size())});
        buttons.push_back(button.GetComponent<MenuPanelButton>());
        buttons.back()->Init();
    }
    CurrencyController::Add(CurrencyType::Coins, 50000);
    for (MenuPanelButton* button : buttons) button->OnWindowOpened();
    auto press = [&](std::size_t index) { player->Press(*RectTransform::Of(buttons[index]->Object())); };
    player->Wait(1);
    Picture("side-buttons");
    EXPECT_FALSE(buttons[0]->IsHighlightRequired());
    EXPECT_TRUE(buttons[1]->IsHighlightRequired());

    press(0);
    EXPECT_FALSE(UIController::IsDisplayed<UIMainMenu>());
    player->Wait(1);
    Picture("store");
    // Just an increase is asked for, so the offer may change its amount without breaking the test.
    int diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    EXPECT_TRUE(player->Tap("UIStore/List/Viewport/Content/Offer 1/Price"));
    EXPECT_GT(CurrencyController::Get(CurrencyType::Diamonds), diamonds);
    EXPECT_TRUE(player->Tap("UIStore/Top/Close"));
    EXPECT_TRUE(UIController::IsDisplayed<UIMainMenu>());

    press(1);
    player->Wait(1);
    Picture("weapons");
    // Kept as a reference, so the check after the purchase reads the same weapon whose panel was
    // pressed. One press has to bring it to its highest upgrade.
    WeaponData& pistol = *WeaponsController::GetCurrentWeapon();
    player->Press(
        *RectTransform::Of(*UIController::GetPage<UIWeaponPage>()->GetPanel(pistol)->Object().FindDeep("Buy")));
    EXPECT_TRUE(pistol.IsMaxUpgrade());
    EXPECT_TRUE(player->Tap("UIWeaponPage/Top/BackButton"));
    press(2);
    player->Wait(1);
    Picture("characters");
}

TEST_P(SparePages, RewardsComeOutOneByOneAndAreClaimed) {
    UIController::RegisterPage(Add("Pages/UIChestOpen").GetComponent<UIPage>());
    auto& page = *UIController::GetPage<UIChestOpen>();
    // The first reward names no type and so has the default one. The hero's id is read from the
    // selected character, so the test does not depend on who that is.
    page.Show({{.Amount = 120},
               {.Type = ChestRewardType::Weapon, .Amount = 5, .WeaponLevel = 3, .WeaponId = "Weapon_SMG_003"},
               {.Type = ChestRewardType::WeaponCards, .Amount = 5, .WeaponId = "Weapon_Pistol_001"},
               {.Type = ChestRewardType::HeroCards,
                .Amount = 2,
                .CharacterId = CharactersController::SelectedCharacter()->ID()}},
              70010201);
    // The two waits bracket the moment when Claim can be tapped: not yet after 0.7 seconds, but
    // after 1.0 in all. Whoever changes the pace of the page has to keep it between them or move
    // both.
    player->Wait(0.7f);
    EXPECT_FALSE(player->Tap("Claim"));
    player->Wait(0.3f);
    Picture("parcel");
    EXPECT_TRUE(player->Tap("Claim"));
    EXPECT_FALSE(page.IsPageDisplayed());
}

TEST_P(SparePages, SettingsAreAPageToo) {
    UIController::RegisterPage(Add("Pages/UISettings").GetComponent<UIPage>());
    UIController::ShowPage<UISettings>();
    player->Wait(0.5f);
    const AudioPlayer& music = *Scenes::Find("[MUSIC SOURCE]")->GetComponent<AudioPlayer>();
    auto isMusicHeard = [&music] { return music.IsPlaying() && music.Volume() > 0; };
    // One switch serves both ways, so the four taps of this test turn the music off, on, off and
    // on again. Each check counts on the taps before it.
    EXPECT_TRUE(player->Tap("UISettings/Popup/Panel/Content/Music/Switch"));
    EXPECT_EQ(AudioController::GetVolume(AudioType::Music), 0);
    EXPECT_FALSE(isMusicHeard());
    EXPECT_GT(AudioController::GetVolume(AudioType::Sound), 0);
    player->Wait(0.2f);
    Picture("settings");
    EXPECT_TRUE(player->Tap("UISettings/Popup/Panel/Content/Music/Switch"));
    EXPECT_EQ(AudioController::GetVolume(AudioType::Music), 1);
    EXPECT_TRUE(isMusicHeard());
    EXPECT_TRUE(player->Tap("UISettings/Popup/Panel/Content/Music/Switch"));
    // The tune is read before Play(nullptr) stops it, then begun anew while the switch is off. It
    // must stay unheard until the next tap.
    AudioClip* tune = Music::Playing();
    Music::Play(nullptr);
    Music::Play(tune);
    EXPECT_FALSE(isMusicHeard());
    EXPECT_TRUE(player->Tap("UISettings/Popup/Panel/Content/Music/Switch"));
    EXPECT_TRUE(isMusicHeard()) << "also one that has begun while it was off";
    EXPECT_TRUE(player->Tap("UISettings/Popup/Panel/Close"));
    EXPECT_FALSE(UIController::IsDisplayed<UISettings>());
}

TEST_P(SparePages, StarsCarryExperienceToItsBar) {
    UIController::HidePage<UIMainMenu>();
    SceneObject& bar = Add("Widgets/Experience Bar");
    SceneObject& strip = Add("Sidemenu/Level Progression");
    LevelSave::Get().LevelIndex = 2;
    strip.GetComponent<LevelProgressionPanel>()->LoadPanel();
    Add("Sidemenu/Power");
    Add("Hud/Dropped Weapon").GetComponent<DroppedCardPanel>()->Init(*WeaponsController::WeaponAt(3));
    ExperienceController::GainExperience(130);
    ExperienceController::ApplyExperience();
    player->Wait(0.55f);
    Picture("stars");
    player->Wait(3);
    Picture("experience");
    EXPECT_EQ(bar.FindDeep("Level")->GetComponent<Label>()->Text(),
              std::to_string(ExperienceController::CurrentLevel()));
    EXPECT_EQ(bar.GetComponentsInChildren<UIParticleTrail>().size(), 0u) << "everything went back to its pool";
    // Switched off with stars on their way it is right when it comes back.
    ExperienceController::GainExperience(5);
    ExperienceController::ApplyExperience();
    // Shorter than the 0.55 seconds after which the stars were pictured above, so the bar is
    // switched off before they have arrived.
    player->Wait(0.2f);
    bar.SetActive(false);
    bar.SetActive(true);
    // The slash makes the number match as a whole: with 13 points, "13/" does not fit a text that
    // begins with "135/". No wait comes before, so the text must be right at once.
    EXPECT_TRUE(bar.FindDeep("Text")->GetComponent<Label>()->Text().starts_with(
        std::to_string(ExperienceController::ExperiencePoints()) + "/"));
}

TEST_P(SparePages, ARunCanBeStartedFromTheMenuScene) {
    Scenes::Load("Menu");
    player->Wait(0.5f);
    ASSERT_EQ(Scenes::ActiveName(), "Menu");
    EXPECT_TRUE(UIController::IsDisplayed<UIMainMenu>());
    Picture("menu-scene");

    // There is no backpack to make room in.
    Kit::FillBackpack();
    // Both answers have to end in the same bubble, since neither can make room here.
    for (const char* answer : {"OK", "Cancel"}) {
        EXPECT_TRUE(player->Tap("StarBtn"));
        player->Wait(0.5f);
        EXPECT_TRUE(player->Tap(std::string("UIBtnsConfirmTips/") + answer + "/abandonbg"));
        player->Wait(0.5f);
        Picture(std::string("menu-scene-full-") + answer);
        const auto* bubble = Scenes::FindFirst<TutorialDialogBoxBehaviour>();
        ASSERT_TRUE(bubble);
        EXPECT_EQ(bubble->GetComponentInChildren<Label>()->Text(), LanguageTable::Get("ui_Coming_soon"));
        // Time for the bubble to go: FindFirst could otherwise return the one of the first answer
        // in the second round.
        player->Wait(3);
    }
    // One more place for weapons is enough for the same start to go through.
    InventoryFlowRuntime::Model().ExpandCapacity(InventoryTab::Weapons, 1);
    EXPECT_TRUE(player->StartLevel());
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_TRUE(GameMVCContext::GameState->IsGameActive);
}

}
