/*
 * Checks where rects end up: first the text that describes a rect in a template, then pivots,
 * anchors and changes of parent, then the row, column and grid groups that place their children.
 * Pages are built from XML text through Make, and places are compared in screen pixels with y
 * going upwards. Some results are read straight after a change, others only after RunFrames,
 * Layout::LayOutNow or Layout::UpdateAllNow, and that difference is part of what is checked.
 * Expected numbers follow from the 1080 x 1920 interface of the fixture.
 */
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/GridLayout.h"
#include "tests/engine/UiTest.h"

namespace Engine {

using UiLayoutTest = UiTest;

TEST_F(UiLayoutTest, RectsAreWrittenAsDesignersThink) {
    struct {
        // The two offsets lead from the anchor to the middle of the rect. For "top right -50 -25
        // 100 50" the anchor is the panel's corner 500, 800, the middle 450, 775, and so the lower
        // left corner 400, 750. After "fill" the four margins go left, top, right, bottom: "1 2 3
        // 4" gives x 101, y 204, width 400 - 1 - 3 and height 600 - 2 - 4. "screen" measures from
        // the whole interface instead of the panel.
        const char* rect;
        Rect place;  // within a panel whose lower left corner is 100, 200 and whose size is 400 x 600
    } cases[] = {
        {"0 0 100 50", {250, 475, 100, 50}},
        {"10 -20 100 50", {260, 455, 100, 50}},
        {"top 0 -30 100 50", {250, 745, 100, 50}},
        {"top right -50 -25 100 50", {400, 750, 100, 50}},
        {"bottom left 50 25 100 50", {100, 200, 100, 50}},
        {"fill", {100, 200, 400, 600}},
        {"fill 10", {110, 210, 380, 580}},
        {"fill 1 2 3 4", {101, 204, 396, 594}},
        {"wide bottom 20 40", {100, 200, 400, 40}},
        {"wide top -20 40 5", {105, 760, 390, 40}},
        {"tall right -20 40", {460, 200, 40, 600}},
        {"screen top 0 -100 200 60", {440, 1790, 200, 60}},
        {"screen bottom left 30 10 60 20", {0, 0, 60, 20}},
    };
    for (const auto& [rect, place] : cases) {
        SceneObject& page = Make(R"(<Object rect="fill"><Object name="Panel" rect="bottom left 300 500 400 600">
            <Object name="Part" rect=")" +
                                 std::string(rect) + "\"/></Object></Object>");
        // Names the rect in a failure message, as all cases share one check.
        SCOPED_TRACE(rect);
        ExpectNear(Place(RectOf(page, "Panel/Part")), place);
    }
    // An unknown word and a missing fourth number are each reported as one error, and Make still
    // returns an object.
    LogCapture log;
    Make("<Object rect='upper 1 2 3 4'/>");
    Make("<Object rect='1 2 3'/>");
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST_F(UiLayoutTest, PlacesAreRightBeforeAnyLayoutAndWhileUnseen) {
    SceneObject& page = Make(R"(<Object rect="fill" active="false"><Canvas isEnabled="false"/>
        <Object name="Panel" rect="wide top -100 200" scale="0.5"><Object name="Part" rect="right 0 0 100 100"/></Object>
    </Object>)");
    RectTransform& part = RectOf(page, "Panel/Part");
    // The panel's middle is 540, 1820. Its right edge is 540 units away, which scale 0.5 makes
    // 270, so Part lies around 810, 1820 with half its size.
    ExpectNear(Place(part), {785, 1795, 50, 50});
    RectOf(page, "Panel").SetHeight(400);
    // The offsets replace the height just set: the panel now reaches from 200 to 1080 and from
    // 1620 to 1820. Part's middle is 640 + 440 * 0.5 = 860, with no frame run in between.
    RectOf(page, "Panel").SetOffsets({200, -300}, {0, -100});
    ExpectNear(Place(part), {835, 1695, 50, 50});

    // Tall screens add height, wide ones width; the design always fits.
    Window::Resize(540, 1200);
    RunFrames(1);
    EXPECT_EQ(RectOf(Ui(), "").Size(), (Vector2{1080, 2400}));
    EXPECT_EQ(page.GetComponent<Canvas>()->ScaleFactor(), 0.5f);
    ExpectNear(Place(RectOf(page, "")), {0, 0, 540, 1200});
    Window::Resize(1920, 1920);
    RunFrames(1);
    EXPECT_EQ(RectOf(page, "").Size(), (Vector2{1920, 1920}));
    // The notch leaves 1728 of 1920 pixels in height, and 1728 / 1920 is 0.9.
    Screen::SetNotch({0, 192, 0, 0});
    RunFrames(1);
    EXPECT_FLOAT_EQ(page.GetComponent<Canvas>()->ScaleFactor(), 0.9f) << "it fits below a notch";
    Screen::SetNotch({});
}

TEST_F(UiLayoutTest, WritingAPlaceKeepsTheAnchorsAndAPivotMayKeepThePlace) {
    SceneObject& page = Make(R"(<Object rect="fill"><Object name="Card" rect="top left 100 -100 80 60"/>
                                <Object name="Flat" rect="0 0 0 60"/></Object>)");
    RectTransform& card = RectOf(page, "Card");
    card.Object().SetPosition({540, 960, 0});
    // Anchored to the top left corner at 0, 1920, the world position 540, 960 reads as 540, 960 -
    // 1920.
    EXPECT_EQ(card.AnchoredPosition(), (Vector2{540, -960}));
    card.SetPivotInPlace({0, 1});
    ExpectNear(Place(card), {500, 930, 80, 60});
    // SetPivot keeps the anchored position, so the card moves: its middle goes to 500, 990, where
    // the top left corner was.
    card.SetPivot({0.5f, 0.5f});
    ExpectNear(Place(card), {460, 960, 80, 60});
    // A pivot can't be worked out along a side without length, so x stays 0.5 and only y changes.
    RectOf(page, "Flat").SetPivotInPlace({1, 1});
    EXPECT_EQ(RectOf(page, "Flat").Pivot(), (Vector2{0.5f, 1}));

    SceneObject& other = Make("<Object name='Other' rect='0 0 100 100' scale='2'/>");
    card.Object().SetParent(&other);
    // SetParent keeps the place on the screen. Seen from the new parent, whose middle is 540, 960
    // and whose scale is 2, the left edge is (460 - 540) / 2 = -40 and the size is halved.
    ExpectNear(Place(card), {460, 960, 80, 60});
    EXPECT_EQ(RectTransform::Of(other)->BoundsOf(card), (Rect{-40, 0, 40, 30}));
    card.Object().SetParentKeepingLocal(&page);
    EXPECT_EQ(card.AnchorMin(), (Vector2{0, 1}));
}

TEST_F(UiLayoutTest, GroupsGiveRoomToWhatIsThere) {
    SceneObject& row = Make(R"(<Object rect="0 0 600 100">
        <RowLayout spacing="10" alignment="MiddleCenter"/>
        <Object name="A" rect="0 0 100 50"/>
        <Object name="Mark" rect="7 8 9 10"><LayoutElement ignoreLayout="true"/></Object>
        <Object name="B" rect="0 0 200 80" scale="0"/>
        <Object name="C" rect="0 0 100 50"/>
    </Object>)");
    auto left = [&](const char* name) {
        // Gives the distance from the row's left edge, as the group anchors its children there and
        // their pivots are in the middle.
        return RectOf(row, name).AnchoredPosition().x - RectOf(row, name).Width() / 2;
    };
    Layout::LayOutNow(*RectTransform::Of(row));
    // B takes its full 200 although its scale is 0. With two gaps the cards need 420 of 600, so
    // the first starts at 90.
    EXPECT_EQ((std::vector{left("A"), left("B"), left("C")}), (std::vector<float>{90, 200, 410}));
    EXPECT_EQ(RectOf(row, "Mark").AnchoredPosition(), (Vector2{7, 8}));

    // An animation of laid-out cards goes on until something changes that the group depends on.
    RectOf(row, "A").SetAnchoredPosition({5, 5});
    RectOf(row, "B").Object().SetLocalScale(1);
    RunFrames(2);
    EXPECT_EQ(RectOf(row, "A").AnchoredPosition(), (Vector2{5, 5}));
    // Without B the cards need 210, and (600 - 210) / 2 is 195.
    row.FindChild("B")->SetActive(false);
    RunFrames(1);
    EXPECT_EQ((std::vector{left("A"), left("C")}), (std::vector<float>{195, 305}));
    Destroy(row.FindChild("A"));
    Layout::UpdateAllNow();
    EXPECT_EQ(left("C"), 250);
}

TEST_F(UiLayoutTest, GridsAndFittersSettleInOneCall) {
    SceneObject& list = Make(R"(<Object rect="wide top 0 0" pivot="0.5 1">
        <ColumnLayout spacing="20" padding="10"/><SizeFitter height="true"/>
        <Object name="Title" rect="0 0 300 40"/>
        <Object name="Grid" rect="0 0 320 0"><GridLayout cellSize="100 50" spacing="10 5" columns="3"/><SizeFitter height="true"/></Object>
    </Object>)");
    SceneObject& grid = *list.FindChild("Grid");
    // Four cells in three columns make two rows, hence 50 + 5 + 50 = 105. The grid's height has to
    // be known before the list can add up its own, and one call must get both right.
    for (int i = 0; i < 4; ++i) RectTransform::Ensure(SceneObject::Create("Cell", &grid));
    Layout::LayOutNow(*RectTransform::Of(list));
    EXPECT_EQ(RectTransform::Of(grid)->Height(), 105);
    EXPECT_EQ(RectTransform::Of(list)->Height(), 10 + 40 + 20 + 105 + 10);
    // The fourth cell opens the second row: its middle is 50 + 5 + 25 below the top.
    EXPECT_EQ(RectTransform::Of(grid.Child(3))->AnchoredPosition(), (Vector2{50, -80}));
    EXPECT_EQ(RectTransform::Of(grid)->AnchoredPosition(), (Vector2{170, -122.5f}));
    // With 0 columns the width decides: four cells need 430 of the 480, so a single row of 50 is
    // left.
    grid.GetComponent<GridLayout>()->SetColumns(0);
    RectTransform::Of(grid)->SetWidth(480);
    Layout::UpdateAllNow();
    EXPECT_EQ(RectTransform::Of(list)->Height(), 10 + 40 + 20 + 50 + 10);
}

// A new card may lie in the memory of one that is gone.
TEST_F(UiLayoutTest, CardsOfAListThatWasNeverShownArePlaced) {
    SceneObject& page = Make(R"(<Object rect="fill" active="false"><Object name="Row" rect="0 0 600 100">
        <RowLayout spacing="10"/><Object name="A" rect="0 0 100 50"/></Object></Object>)");
    SceneObject& row = *page.FindChild("Row");
    for (int i = 0; i < 20; ++i) {
        Destroy(row.FindChild("A"));
        RunFrames(1);
        RectTransform& card = RectTransform::Ensure(SceneObject::Create("A", &row));
        // A place far off, so that the card can only get to 50 if the group really moves it.
        card.SetAnchoredPosition({-700, 0});
        Layout::LayOutNow(*RectTransform::Of(row));
        ASSERT_EQ(card.AnchoredPosition().x, 50) << i;
    }
}

namespace {

// Counts the calls of OnRectChanged. The count is public so that the test can reset it after the
// first layout.
class SizeWitness : public Component {
public:
    void OnRectChanged() override { ++calls; }
    int calls = 0;
    BOOST_DESCRIBE_CLASS(SizeWitness, (Component), (), (), ())
};
ENGINE_COMPONENT(SizeWitness)

}

TEST_F(UiLayoutTest, ComponentsLearnOfANewSizeOncePerFrame) {
    SceneObject& page = Make("<Object rect='fill'><Object name='Part' rect='fill 5'><SizeWitness/></Object></Object>");
    SizeWitness& witness = *page.FindChild("Part")->GetComponent<SizeWitness>();
    RunFrames(1);
    witness.calls = 0;
    // Moving the page leaves Part's size alone, so nothing is told. Part fills the page with a
    // margin of 5, so the widths set below do reach it, and two of them before a frame still make
    // one call.
    RectTransform::Of(page)->SetAnchoredPosition({3, 3});
    RunFrames(1);
    EXPECT_EQ(witness.calls, 0);
    RectTransform::Of(page)->SetWidth(500);
    RectTransform::Of(page)->SetWidth(600);
    RunFrames(2);
    EXPECT_EQ(witness.calls, 1);
}

}
