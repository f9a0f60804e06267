#include <gtest/gtest.h>

#include "engine/render/Rendering.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Screen.h"
#include "game/character/CharacterBehaviour.h"
#include "game/framework/SaveController.h"
#include "game/inventory/ChestSlotController.h"
#include "game/level/LevelSave.h"
#include "game/level/loot/LevelRewardSessionService.h"
#include "game/tables/LanguageTable.h"
#include "game/ui/framework/UIController.h"
#include "game/ui/hud/ChestReplacementPanel.h"
#include "game/ui/hud/LostPanel.h"
#include "game/ui/hud/UIComplete.h"
#include "game/ui/hud/UIFailPanel.h"
#include "game/ui/hud/UIGame.h"
#include "game/ui/hud/UIGameOver.h"
#include "game/weapons/WeaponsController.h"
#include "game/ui/menu/UIMainMenu.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct Screen {
    const char* name;
    const char* language;
    int height;
    float notch;
};
void PrintTo(const Screen& screen, std::ostream* out) { *out << screen.name; }

}

// The pages of a run, to be laid beside their design: build/pictures/play/page-*.png.
class PagePictures : public testing::TestWithParam<Screen> {
protected:
    PagePictures() {
        std::filesystem::remove_all("build/test-data/pages");
        player.emplace("build/test-data/pages", 1080, GetParam().height);
        Engine::Screen::SetNotch({0, GetParam().notch, 0, 0});
        LanguageTable::SetCurrentLanguageColumnName(GetParam().language);
        player->WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 10);
        SaveController::GetSaveObject<LevelSave>("level").LevelIndex = 1;  // the first one is a lesson
        EXPECT_TRUE(player->StartLevel());
        player->Wait(1);
    }
    void Picture(const std::string& name) { player->Picture("page-" + name + "-" + GetParam().name); }

    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, PagePictures,
                         testing::Values(Screen{"en", "en", 1920, 0}, Screen{"cn_tall", "cn", 2400, 80}),
                         testing::PrintToStringParamName());

TEST_P(PagePictures, Run) {
    auto& page = *UIController::GetPage<UIGame>();
    page.UpdateCoinsText(1284);
    page.UpdateDiamondsText(35);
    page.ShowNoAmmoFloatingText();
    player->Wait(0.6f);
    Picture("game");
    EXPECT_TRUE(player->Tap("PauseBtn"));
    player->Wait(0.5f);
    Picture("pause");
    EXPECT_TRUE(player->Tap("SetBtn"));
    player->Wait(0.5f);
    Picture("pause-settings");
}

TEST_P(PagePictures, Revive) {
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIGameOver>();
    player->Wait(2);
    Picture("revive-free");
    SaveController::GetSaveObject<LevelSave>("level").FirstFreeReviveConsumed = true;
    UIController::HidePage<UIGameOver>();
    UIController::ShowPage<UIGameOver>();
    player->Wait(3);
    Picture("revive");
}

TEST_P(PagePictures, Failure) {
    LevelRewardSessionService::RegisterCollectedCoins(340);
    LevelRewardSessionService::RegisterCollectedDiamonds(6);
    LevelRewardSessionService::RegisterCollectedWeapon(WeaponsController::Weapons()[3].Get(), false);
    for (int i = 0; i < 3; ++i) LevelRewardSessionService::RegisterCollectedWeapon(WeaponsController::Weapons()[9].Get(), true);
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIFailPanel>();
    player->Wait(4);
    Picture("fail");
}

TEST_P(PagePictures, Victory) {
    const auto& weapons = WeaponsController::Weapons();
    UIController::GetPage<UIComplete>()->SetData({.currentWorld = 2,
                                                  .currentLevel = 4,
                                                  .collectedMoney = 860,
                                                  .collectedDiamonds = 15,
                                                  .collectedExperience = 120,
                                                  .collectedCards = {weapons[3], weapons[9], weapons[9]},
                                                  .collectedCardsIsFragment = {false, true, true},
                                                  .droppedChestItemId = 70020201,
                                                  .completeTapStageTitleOverride = "",
                                                  .collectedItems = {{40000101, 8}}});
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIComplete>();
    player->Wait(5);
    Picture("victory");
}

TEST_P(PagePictures, Signs) {
    CharacterBehaviour::GetBehaviour()->SetPosition({0, 0, 24});
    player->Wait(1.5f);
    Picture("signs");
}

TEST_P(PagePictures, BossBar) {
    SceneObject& bar = *Scenes::Find("BossHaemal", Include::Inactive);
    bar.SetActive(true);
    for (const char* name : {"Gold", "Diamond", "Progress Text", "Rooms"}) Scenes::Find(name)->SetActive(false);
    for (auto* part : bar.GetComponentsInChildren<Graphic>()) part->SetAlpha(1);
    bar.FindChild("Fill")->GetComponent<Image>()->SetFillAmount(0.6f);
    bar.FindChild("HaemalFill02")->GetComponent<Image>()->SetFillAmount(0.75f);
    RectTransform::Of(*bar.FindChild("BossIcon"))->SetAnchoredPosition({-360, -3});
    bar.FindChild("BossNameText")->GetComponent<Label>()->SetText(LanguageTable::Get("ui-boss-bomber"));
    bar.FindChild("BossSkillText")->GetComponent<Label>()->SetText(LanguageTable::Get("ui-boss-skill-bombardment"));
    Picture("boss");
}

TEST_P(PagePictures, LeftBehindAndReplaced) {
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::AddChest(70020101 + 100 * i, {}, {});
    ChestSlotController::StartOpening(1);
    UIController::HidePage<UIGame>();
    UIController::ShowPage<UIComplete>();
    player->Wait(3);
    Picture("victory-poor");
    auto& leftBehind = *UIController::GetPage<UIComplete>()->GetComponentInChildren<LostPanel>(Include::Inactive);
    leftBehind.Open();
    leftBehind.Show({.coins = 120, .diamonds = 2, .items = {{10010001, 4}}});
    player->Wait(1);
    Picture("left-behind");
    leftBehind.CloseAtOnce();
    Scenes::FindFirst<ChestReplacementPanel>(Include::Inactive)->Open();
    player->Wait(0.5f);
    Picture("replace");
    EXPECT_TRUE(player->Tap("TreasureBox01"));
    Picture("replace-chosen");
}

}
