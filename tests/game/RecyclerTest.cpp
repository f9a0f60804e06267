/*
 * Tests a scrolling list that keeps cells just for the items in and near its window and reuses
 * them. MakeList builds a list and binds each cell by recording the item and naming the cell after
 * it. The helpers read these names back, so where an item lies and which items have cells can be
 * checked from outside. Cells not in use wait under a pool object and are counted together with
 * the others, to show that none is made without need.
 */
#include "game/interface/widgets/UIRecyclerScrollView.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

class RecyclerTest : public UiTest {
protected:
    // 400 units of a list whose cells are 100 and 50 high, 10 apart.
    UIRecyclerScrollView& MakeList(const std::string& kinds = Kinds) {
        SceneObject& object = Make(R"(<Object rect="0 0 300 400"><Image/>
            <ScrollView content="Content" horizontal="false"/>
            <UIRecyclerScrollView spacing="10"><templates>)" +
                                   kinds + R"(</templates></UIRecyclerScrollView>
            <Object name="Content" rect="wide top 0 0" pivot="0.5 1"/>
            <Object name="Big" rect="0 0 80 100" active="false"/>
            <Object name="Small" rect="0 0 80 70" active="false"/></Object>)");
        auto& list = *object.GetComponent<UIRecyclerScrollView>();
        list.OnBindItem.Add(&list, [this](int item, RectTransform& cell) {
            bound.push_back(item);
            // Starts turns the names back into numbers, so every cell under the content must have
            // been bound. A reused cell gets its new number here.
            cell.Object().SetName(std::to_string(item));
        });
        return list;
    }
    static SceneObject& Content(UIRecyclerScrollView& list) { return *list.Object().FindChild("Content"); }
    static float ContentHeight(UIRecyclerScrollView& list) { return RectTransform::Of(Content(list))->Height(); }
    static std::map<int, float> Starts(UIRecyclerScrollView& list) {
        std::map<int, float> starts;
        // The content grows downwards, where y is negative; the sign is turned to give the
        // distance from the top.
        for (SceneObject* cell : Content(list).Children())
            starts[std::stoi(cell->Name())] = -RectTransform::Of(*cell)->AnchoredPosition().y;
        return starts;
    }
    static int CellsMade(UIRecyclerScrollView& list) {
        return Content(list).ChildCount() + list.Object().FindChild("RecyclerPool")->ChildCount();
    }

    // Items take the kinds in turn. Big keeps the 100 of its template, whereas Small is made 50
    // high instead of 70.
    static constexpr const char* Kinds =
        R"(<Kind CellTemplate="Big"/><Kind CellTemplate="Small" OverrideSize="0 50"/>)";
    std::vector<int> bound;
};

TEST_F(RecyclerTest, AShortListShowsEverythingInItsPlace) {
    UIRecyclerScrollView& list = MakeList();
    list.SetItemCount(4);
    // 100 + 10 puts item 1 at 110, 50 + 10 more puts item 2 at 170. The last one ends at 280 + 50
    // = 330, with no gap after it. Cells are as wide as the list, not 80 like their templates.
    EXPECT_EQ(Starts(list), (std::map<int, float>{{0, 0}, {1, 110}, {2, 170}, {3, 280}}));
    EXPECT_EQ(ContentHeight(list), 330);
    EXPECT_EQ(RectTransform::Of(*Content(list).FindChild("1"))->Size(), (Vector2{300, 50}));

    // Numbers outside the templates are brought into range: 7 gives the last, so item 0 is 50 high
    // and item 1 starts at 60; -1 gives the first, 100 high.
    list.SetTemplateIndexProvider([](int item) { return item == 0 ? 7 : -1; });
    list.Refresh();
    EXPECT_EQ(Starts(list), (std::map<int, float>{{0, 0}, {1, 60}, {2, 170}, {3, 280}}));
    // A negative count is treated as an empty list.
    list.SetItemCount(-5);
    EXPECT_EQ(Content(list).ChildCount(), 0);
    EXPECT_EQ(ContentHeight(list), 0);

    UIRecyclerScrollView& bare = MakeList("");
    bare.SetItemCount(9);
    EXPECT_EQ(Content(bare).ChildCount(), 0);
}

TEST_F(RecyclerTest, ALongListHasCellsOnlyForWhatIsSeen) {
    UIRecyclerScrollView& list = MakeList();
    list.SetItemCount(1000);
    RunFrames(2);
    auto first = [&] { return Starts(list).begin()->first; };
    auto last = [&] { return Starts(list).rbegin()->first; };
    // Item 4 starts at 340 and item 5 at 450, beyond the 400 that are seen. Two more are kept
    // ready, which makes 6 the last.
    EXPECT_EQ((std::pair{first(), last()}), (std::pair{0, 6}));  // 0 to 4 are seen

    auto& view = *list.Object().GetComponent<ScrollView>();
    RectTransform& content = *view.Content();
    content.SetAnchoredPosition({0, 17000});  // 100 pairs of 170
    RunFrames(2);
    // Item 200 starts at 17000 and 204 is the last one seen; with two more on either side that is
    // 198 to 206.
    EXPECT_EQ((std::pair{first(), last()}), (std::pair{198, 206}));
    EXPECT_EQ(Starts(list)[200], 17000);
    // 0 is the lower end.
    view.SetVerticalPosition(0);
    RunFrames(2);
    EXPECT_EQ(last(), 999);

    int made = CellsMade(list);
    EXPECT_LE(made, 12);
    bound.clear();
    list.RefreshVisible();
    // Each cell in place is bound again exactly once.
    EXPECT_EQ(bound.size(), Starts(list).size());
    for (int i = 0; i < 5; ++i) {
        // Switching off sends the cells to the pool, and the refresh has to take them from there,
        // or the number made would grow with each round.
        list.Object().SetActive(false);
        EXPECT_EQ(Content(list).ChildCount(), 0);
        list.Object().SetActive(true);
        list.Refresh();
    }
    EXPECT_EQ(CellsMade(list), made);
}

TEST_F(RecyclerTest, AnOwnerMayShortenTheListWhileItIsFilled) {
    UIRecyclerScrollView& list = MakeList();
    list.OnBindItem.Add(&list, [&](int item, RectTransform&) {
        // Runs in the middle of filling. The filling under way has to stop, and the cells already
        // placed beyond the new end are taken back. The count is checked so that the list is
        // shortened just once.
        if (item == 3 && list.ItemCount() > 2) list.SetItemCount(2);
    });
    list.SetItemCount(50);
    EXPECT_EQ(Starts(list), (std::map<int, float>{{0, 0}, {1, 110}}));
    EXPECT_EQ(Content(list).ChildCount(), 2);
}

}
