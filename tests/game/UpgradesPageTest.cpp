/*
 * Checks an upgrades page built from a tiny panel and page type: how a gamepad moves the selection
 * and scrolls the list, and when panels are redrawn. The page makes five panels from a template in
 * its Init. A panel that is selected writes its index to a variable shared by the whole file, and
 * the page answers from there which one is selected. The counters on page and panels show how
 * often the base class has called them.
 */
#include "engine/input/InputDevices.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/Control.h"
#include "game/pages/spare/upgrades/UIUpgradesAbstractPage.h"
#include "game/rules/inventory/CurrencyController.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Outlives a single test, so SetUp puts it back to zero.
int selectedPanel = 0;

class ToolPanel : public UIUpgradeAbstractPanel {
public:
    bool IsUnlocked() const override { return isUnlocked; }
    // Counts the calls, so a test sees both a missing redraw and one too many.
    void RedrawUpgradeButton() override { ++redrawn; }
    void Select() override { selectedPanel = index; }
    bool isUnlocked = true;
    int index = 0, redrawn = 0;
    BOOST_DESCRIBE_CLASS(ToolPanel, (UIUpgradeAbstractPanel), (), (), ())
};
ENGINE_COMPONENT(ToolPanel)

using ToolPageBase = UIUpgradesAbstractPage<ToolPanel, int>;
class ToolPage : public ToolPageBase {
public:
    void Init() override {
        ToolPageBase::Init();
        for (int i = 0; i < 5; ++i) {
            ToolPanel* panel = AddNewPanel();
            panel->index = i;
            // The template has no place of its own for each panel; 400 is its width, so the five
            // stand side by side.
            panel->RectTransform().SetAnchoredPosition({static_cast<float>(i) * 400, 0});
        }
        // The last one is locked, so the walk to the right has to end at 3.
        GetPanel(4)->isUnlocked = false;
    }
    void EnableGamepadButtonTag() override { ++tagsEnabled; }
    void HidePage(const std::function<void()>& onFinish) override { UIController::HidePage<ToolPage>(onFinish); }
    int SelectedIndex() const override { return selectedPanel; }
    ToolPanel* GetPanel(const int& entry) const override {
        // The entry is used as an index without a check and has to be between 0 and 4. The cast
        // holds because the panels come from the template, which contains a ToolPanel.
        return static_cast<ToolPanel*>(itemPanels[static_cast<std::size_t>(entry)].Get());
    }
    int tagsEnabled = 0;
    BOOST_DESCRIBE_CLASS(ToolPage, (ToolPageBase), (), (), ())
};
ENGINE_COMPONENT(ToolPage)

class UpgradesPageTest : public GameTest {
protected:
    void SetUp() override {
        WriteTable("ItemTable", "ItemId,TextId,Quality,BigType\n10000001,coin,1,3\n10000002,diamond,1,3");
        WriteContent("templates/Panel.xml", R"(<Object rect="0 0 400 600"><ToolPanel/></Object>)");
        // The paths in the attributes of ToolPage start at the page object itself. The scene is
        // written before GameTest::SetUp, because right after that call the controller is already
        // looked up in it.
        WriteContent("scenes/Start.xml", R"(<Scene><Object name="UI"><Canvas/><UIController/>
            <Object name="Tools" rect="fill"><Canvas/><HitTester/>
                <ToolPage backButton="Back" panelUITemplate="template:Panel" panelsContainer="List/Content"
                          scrollView="List"/>
                <Object name="Back" rect="0 0 10 10"><Button/></Object>
                <Object name="List" rect="fill"><ScrollView content="Content" movement="Unrestricted"/>
                    <Object name="Content" rect="0 0 600 600"/></Object>
            </Object></Object></Scene>)");
        GameTest::SetUp();
        selectedPanel = 0;
        Control::Init(InputType::Gamepad);
        auto* controller = Scenes::FindFirst<UIController>();
        controller->Init();
        controller->InitPages();
    }
    // One frame down and one frame up, so that the same button pressed twice in a row counts as
    // two presses.
    static void Press(GamepadButton button) {
        InputDevices::Press(button);
        RunFrames(1);
        InputDevices::Release(button);
        RunFrames(1);
    }
};

}

TEST_F(UpgradesPageTest, AGamepadWalksAlongTheUnlockedPanels) {
    UIController::ShowPage<ToolPage>();
    RectTransform& content = *RectTransform::Of(*Scenes::Find("UI")->FindChild("Tools/List/Content"));
    EXPECT_EQ(content.AnchoredPosition().x, 465);
    struct Step {
        GamepadButton button;
        int selected;
        float scroll;
    };
    // Left at the first panel and right at the last unlocked one change neither selection nor
    // scroll position. Coming back to panel 2 from the right gives the same -335 as coming from
    // the left, so the offset belongs to the panel and not to the way there.
    for (Step step : {Step{GamepadButton::PadLeft, 0, 465},
                      {GamepadButton::PadRight, 1, 0},
                      {GamepadButton::PadRight, 2, -335},
                      {GamepadButton::PadRight, 3, -600},
                      {GamepadButton::PadRight, 3, -600},
                      {GamepadButton::PadLeft, 2, -335}}) {
        Press(step.button);
        EXPECT_EQ(selectedPanel, step.selected);
        EXPECT_EQ(content.AnchoredPosition().x, step.scroll);
    }
}

TEST_F(UpgradesPageTest, PanelsFollowTheMoneyWhileThePageIsShown) {
    auto* page = UIController::GetPage<ToolPage>();
    UIController::ShowPage<ToolPage>();
    CurrencyController::Add(CurrencyType::Coins, 5);
    // One change of money is one redraw; the page was shown before it, and showing alone adds
    // none.
    EXPECT_EQ(page->GetPanel(3)->redrawn, 1);
    // The click comes in the same moment as the showing, before any frame has run.
    page->Object().FindChild("Back")->GetComponent<Button>()->Click();
    EXPECT_FALSE(page->IsPageDisplayed());
    CurrencyController::Add(CurrencyType::Coins, 5);
    // The panel still stands at 1, as a closed page no longer listens to the money.
    EXPECT_EQ(page->GetPanel(3)->redrawn, 1);
    // Long enough for the opening to have finished, as the second showing proves: there the same
    // 1.2 seconds enable the tags.
    PassTime(1.2);
    EXPECT_EQ(page->tagsEnabled, 0) << "it was closed before it had opened";
    UIController::ShowPage<ToolPage>();
    PassTime(1.2);
    EXPECT_EQ(page->tagsEnabled, 1);
}

}
