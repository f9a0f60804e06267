/*
 * Runs the characters page inside a started game and checks how a newly unlocked character is
 * presented and how upgrades are paid. The fixture writes two characters, two levels and a start
 * scene, starts the game, then hands the loaded databases to the controllers and places the page
 * under the UIController. Tests show and hide the page through UIController, change level or coins
 * through the controllers, and read the result from the page's cards.
 */
#include "engine/scene/Resources.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/spare/upgrades/UICharactersPanel.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/ExperienceDatabase.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The real page with two characters: Ada can be raised twice, Bo comes with level 2.
class CharactersPageTest : public GameTest {
protected:
    void SetUp() override {
        for (const char* folderName : {"templates", "sprites"})
            std::filesystem::create_directory_symlink(std::filesystem::absolute("content") / folderName,
                                                      folder / "content" / folderName);
        WriteTable("ItemTable", "ItemId,TextId,Quality,BigType\n10000001,coin,1,3\n10000002,diamond,1,3");
        // The first Upgrade has no price and is the one Ada starts with at index 0. That leaves
        // two to buy, for 100 and 200 coins, and the last one points to the second of her two
        // stages.
        WriteContent("settings/Ada.xml", R"(<CharacterData id="Ada" characterName="Ada">
            <stages><Stage/><Stage/></stages>
            <upgrades><Upgrade/><Upgrade price="100"/><Upgrade price="200" changeStage="true" stageIndex="1"/></upgrades>
            </CharacterData>)");
        WriteContent("settings/Bo.xml", R"(<CharacterData id="Bo" characterName="Bo" requiredLevel="2">
            <stages><Stage/></stages><upgrades><Upgrade/></upgrades></CharacterData>)");
        WriteContent("settings/Everybody.xml", "<CharactersDatabase characters='Ada; Bo'/>");
        // Two entries make two levels, so the level 2 that Bo requires can be reached.
        WriteContent("settings/Levels.xml", R"(<ExperienceDatabase><experienceData>
            <L experienceRequired="0"/><L experienceRequired="100"/></experienceData></ExperienceDatabase>)");
        WriteContent("scenes/Start.xml", R"(<Scene><Object name="UI"><Canvas/><UIController/></Object></Scene>)");
        GameTest::SetUp();
        ExperienceController::Init(Resources::Load<ExperienceDatabase>("Levels"));
        CharactersController::Init(Resources::Load<CharactersDatabase>("Everybody"));
        auto& pages = *Scenes::FindFirst<UIController>();
        // The page becomes a child of the controller's object before Init and InitPages run, and
        // GetPage hands out this clone afterwards.
        Clone(*Resources::LoadTemplate("Pages/UICharactersPanel"), &pages.Object());
        pages.Init();
        pages.InitPages();
    }
    static UICharactersPanel& Page() { return *UIController::GetPage<UICharactersPanel>(); }
    // The id has to be one of the characters listed in Everybody.xml, since both lookups are
    // dereferenced.
    static CharacterPanelUI& Card(const char* id) { return *Page().GetPanel(*CharactersController::GetCharacter(id)); }
    static const std::string& Title(const char* id) {
        return Card(id).Object().FindDeep("Title")->GetComponent<Label>()->Text();
    }
};

}

TEST_F(CharactersPageTest, WhoeverIsNewIsPresented) {
    UIController::ShowPage<UICharactersPanel>();
    EXPECT_EQ(Title("Bo"), "???");
    EXPECT_FALSE(Page().IsControlBlocked());
    Page().BackButton();
    ExperienceController::SetLevelDev(2);
    // There are no coins for Ada's upgrade, so the notice comes from Bo alone. It is gone once he
    // has been presented.
    EXPECT_TRUE(Page().IsAnyActionAvailable());
    UIController::ShowPage<UICharactersPanel>();
    EXPECT_TRUE(Page().IsControlBlocked());
    // The presentation starts from the locked look: the name is still hidden while the controls
    // are blocked, and two seconds are enough to finish it.
    EXPECT_EQ(Title("Bo"), "???");
    PassTime(2);
    EXPECT_EQ(Title("Bo"), "BO");
    EXPECT_FALSE(Page().IsControlBlocked());
    EXPECT_FALSE(Page().IsAnyActionAvailable());
}

TEST_F(CharactersPageTest, ClosedInTheMiddleItIsCompleteTheNextTime) {
    ExperienceController::SetLevelDev(2);
    UIController::ShowPage<UICharactersPanel>();
    // A tenth of a second is too short for the presentation. Hiding the page there must leave
    // neither blocked controls nor a half-shown card, and the next visit doesn't play it again.
    PassTime(0.1);
    UIController::HidePage<UICharactersPanel>();
    UIController::ShowPage<UICharactersPanel>();
    EXPECT_FALSE(Page().IsControlBlocked());
    EXPECT_EQ(Title("Bo"), "BO");
}

TEST_F(CharactersPageTest, UpgradesArePaidOnce) {
    UIController::ShowPage<UICharactersPanel>();
    const CharacterData& ada = *CharactersController::GetCharacter("Ada");
    Button& buy = *Card("Ada").Object().FindDeep("Buy")->GetComponent<Button>();
    // One coin short of the first price, so the click must change nothing.
    CurrencyController::Add(CurrencyType::Coins, 99);
    buy.Click();
    EXPECT_EQ(ada.GetCurrentUpgradeIndex(), 0);
    // 99 + 201 = 300, exactly 100 + 200. The third click finds nothing left to buy and must not
    // take the balance below 0.
    CurrencyController::Add(CurrencyType::Coins, 201);
    buy.Click();
    buy.Click();
    buy.Click();
    EXPECT_TRUE(ada.IsMaxUpgrade());
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 0);
}

}
