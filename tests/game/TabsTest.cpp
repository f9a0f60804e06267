/*
 * Checks a bar of three tabs by clicking their buttons and by selecting from code. The fixture
 * writes down which indices the group reports as selected and which as refused, and reads a tab's
 * state from the child objects that are active.
 */
#include "game/interface/widgets/UITabGroup.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

class TabsTest : public UiTest {
protected:
    UITabGroup& MakeTabs(const std::string& attributes) {
        std::string tab = R"(<Object rect="0 0 100 100"><Image/><Button/>
            <UITabItem selectedRoot="On" normalRoot="Off" lockedRoot="Lock"/>
            <Object name="On"/><Object name="Off"/><Object name="Lock"/></Object>)";
        SceneObject& bar =
            Make("<Object rect=\"fill\"><UITabGroup " + attributes + "/>" + tab + tab + tab + "</Object>");
        auto& group = *bar.GetComponent<UITabGroup>();
        // Both listeners are added before the first frame runs, so that a report of the first
        // selection isn't missed.
        group.OnSelectionChanged.Add(&group, [this](int index) { told.push_back(index); });
        group.OnSelectBlocked.Add(&group, [this](int index) { refused.push_back(index); });
        RunFrames(1);
        return group;
    }
    static void Press(UITabGroup& group, int index) { group.Object().Child(index).GetComponent<Button>()->Click(); }
    static std::string Look(UITabGroup& group, int index) {
        std::string shown;
        for (SceneObject* look : group.Object().Child(index).Children())
            if (look->IsActiveSelf()) shown += look->Name();
        return shown;
    }
    std::vector<int> told, refused;
};

TEST_F(TabsTest, OneTabIsSelectedAndLockedOnesRefuse) {
    UITabGroup& group = MakeTabs(R"(initialSelectedIndex="7")");
    Press(group, 2);
    Press(group, 0);
    // Tab 0 is already selected, so this adds no report.
    group.SelectTabIfChanged(0);
    EXPECT_EQ(told, (std::vector{2, 0}));

    auto& second = *group.Object().Child(1).GetComponent<UITabItem>();
    second.SetLocked(true);
    Press(group, 1);
    group.CanSelectTab = [](int index) { return index != 2; };
    Press(group, 2);
    EXPECT_EQ(refused, (std::vector{1, 2}));
    // A tab refused by CanSelectTab keeps its normal look; only SetLocked shows the lock.
    EXPECT_EQ(Look(group, 0) + Look(group, 1) + Look(group, 2), "OnLockOff");

    // Selecting from code passes the lock that stops a click. The tab still looks locked until it
    // is unlocked.
    group.SelectTab(1);
    EXPECT_EQ(Look(group, 1), "Lock");
    second.SetLocked(false);
    EXPECT_EQ(Look(group, 1), "On");
    group.SelectTab(-1);
    // Clearing twice reports -1 once.
    group.SelectTab(-1);
    EXPECT_EQ(told, (std::vector{2, 0, 1, -1}));
}

TEST_F(TabsTest, ASecondPressClearsTheSelectionWhereThatIsAllowed) {
    UITabGroup& group = MakeTabs(R"(allowDeselect="true" initialSelectedIndex="1")");
    Press(group, 1);
    Press(group, 1);
    // The first -1 comes before the presses: with allowDeselect the group starts empty despite its
    // initial index. The presses then select tab 1 and clear it.
    EXPECT_EQ(told, (std::vector{-1, 1, -1}));
    EXPECT_EQ(Look(group, 1), "Off");
}

TEST_F(TabsTest, TheFirstSelectionCanBeSilent) {
    EXPECT_EQ(MakeTabs(R"(suppressInitialCallback="true" initialSelectedIndex="1")").SelectedIndex(), 1);
    EXPECT_TRUE(told.empty());
}

}
