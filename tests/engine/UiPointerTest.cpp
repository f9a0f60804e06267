/*
 * Plays fingers on the screen and checks who hears of them. Touches are queued through
 * InputDevices and take effect when frames run; PressNote and DragNote then write down what
 * reached their objects, and Taken hands over the notes gathered since it was last asked. Other
 * checks ask EventSystem::HitsAt directly, which needs no frame. The tests go from finding the
 * object under a point, through presses, drags and two fingers at once, to scroll views, masks,
 * triggers and canvases seen by a camera.
 */
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/HitTester.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerTrigger.h"
#include "engine/ui/ScrollView.h"
#include "tests/engine/PressTest.h"

namespace Engine {

namespace {

// Writes drags into the same notes as PressNote, so that the order of presses and drags shows in
// one list.
class DragNote : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    void OnBeginDrag(const PointerEvent&) override { PressNote::Write(*this, "begin"); }
    void OnDrag(const PointerEvent& event) override {
        PressNote::Write(*this, "drag");
        // Adds up the movement, so a finger that goes out and comes back leaves just the
        // difference.
        way += event.movement;
    }
    void OnEndDrag(const PointerEvent&) override { PressNote::Write(*this, "end"); }
    Vector2 way;
    BOOST_DESCRIBE_CLASS(DragNote, (Component), (), (), ())
};
ENGINE_COMPONENT(DragNote)

}

using UiPointerTest = PressTest;

TEST_F(UiPointerTest, APressBelongsToTheNearestHandlerAndKeepsWhatWasHit) {
    Make(R"(<Object name="List" rect="0 0 400 400"><Image color="#00000000"/><PressNote/>
        <Object name="Card" rect="0 0 100 100"><Image/></Object>
        <Object name="Badge" rect="0 0 20 20"><Image catchesHits="false"/><PressNote/></Object>
    </Object>)");
    // Card and Badge both cover this point. Badge doesn't catch hits, and Card does but has no
    // handler, so List above it takes the press, with Card kept as what was hit. The List's own
    // image is fully transparent and still catches the next tap.
    Tap({540, 960});
    EXPECT_EQ(Taken(), (Calls{"List down on Card", "List up", "List click"}));
    Tap({400, 960});
    EXPECT_EQ(Taken(), (Calls{"List down on List", "List up", "List click"}));
    Tap({300, 960});
    EXPECT_EQ(Taken(), Calls{});
}

TEST_F(UiPointerTest, WhatIsInFrontCatchesThePress) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill">
        <Object name="Back" rect="0 0 200 200"><Canvas hasOwnOrder="true" order="5"/><HitTester/><Image/><PressNote/></Object>
        <Object name="Front" rect="0 0 200 200"><Canvas hasOwnOrder="true" order="5"/><HitTester/><Image/><PressNote/></Object>
        <Object name="Low" rect="0 0 200 200"><Canvas hasOwnOrder="true" order="-1"/><HitTester/><Image/><PressNote/></Object>
    </Object>)");
    SceneObject &back = *page.FindChild("Back"), &front = *page.FindChild("Front"), &low = *page.FindChild("Low");
    auto hit = [] {
        std::vector<EventSystem::Hit> hits = EventSystem::HitsAt({540, 960});
        return hits.empty() ? std::string() : hits.front().object->Name();
    };
    EXPECT_EQ(EventSystem::HitsAt({540, 960}).size(), 3u);
    // Back and Front share order 5, so the later sibling wins; Low comes last with -1.
    EXPECT_EQ(hit(), "Front");
    // Goes to the start of the siblings, where it lies behind those that follow, which is why Back
    // is hit next.
    front.MoveToFront();
    EXPECT_EQ(hit(), "Back");
    back.GetComponent<Canvas>()->SetOrder(4);
    EXPECT_EQ(hit(), "Front");
    front.GetComponent<HitTester>()->SetEnabled(false);
    EXPECT_EQ(hit(), "Back");
    back.AddComponent<CanvasGroup>().SetBlocksHits(false);
    EXPECT_EQ(hit(), "Low");
    // A group on the page also covers the canvases below it, even those with an order of their
    // own. Switched off, it no longer counts.
    page.AddComponent<CanvasGroup>().SetBlocksHits(false);
    EXPECT_EQ(hit(), "");
    page.GetComponent<CanvasGroup>()->SetEnabled(false);
    EXPECT_EQ(hit(), "Low");
    // 150 from both sides of a 200 wide image leaves nothing to hit. Negative insets enlarge it:
    // it then starts at 440 - 150 = 290, so 340 is a hit.
    low.GetComponent<Image>()->SetHitInsets(Insets::All(150));
    EXPECT_EQ(hit(), "");
    low.GetComponent<Image>()->SetHitInsets(Insets::All(-150));
    EXPECT_EQ(EventSystem::HitsAt({340, 960}).size(), 1u);
    // Low has a canvas of its own, but goes with the canvas above it.
    Ui().GetComponent<Canvas>()->SetEnabled(false);
    EXPECT_EQ(hit(), "");
}

TEST_F(UiPointerTest, WhatHasShrunkToNothingIsHitNowhere) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill"><Image/><PressNote/>
        <Object name="Popup" rect="fill"><Object name="Card" rect="300 0 100 100"><Image/><PressNote/></Object></Object>
    </Object>)");
    SceneObject &popup = *page.FindChild("Popup"), &card = *popup.FindChild("Card");
    // Both the object itself and a parent are shrunk, on both axes and on one alone. The points
    // are one far away, the middle that Popup shrinks to, and the middle of Card.
    for (SceneObject* shrunk : {&card, &popup})
        for (Vector3 scale : {Vector3{0, 0, 0}, {0, 1, 1}, {1, 0, 1}}) {
            shrunk->SetLocalScale(scale);
            for (float x : {10.0f, 540.0f, 840.0f}) {
                Tap({x, 960});
                EXPECT_EQ(Taken().front(), "Page down on Page") << shrunk->Name() << " at " << x;
            }
            EXPECT_FALSE(RectTransform::Of(card)->ContainsScreenPoint({840, 960}, nullptr));
            shrunk->SetLocalScale({1, 1, 0});  // flat, as all of a page is
            Tap({840, 960});
            EXPECT_EQ(Taken().front(), "Card down on Card");
            // Back to full size, so that the next scale is tried with nothing else shrunk.
            shrunk->SetLocalScale(1);
        }
}

TEST_F(UiPointerTest, AListStaysWhereItIsWhileItsPagePopsUp) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill" scale="0">
        <Object name="List" rect="0 0 400 400"><Image/><ScrollView content="Content" horizontal="false"/>
            <Object name="Content" rect="wide top -500 1000" pivot="0.5 1"/></Object>
    </Object>)");
    RectTransform& content = *page.FindChild("List")->GetComponent<ScrollView>()->Content();
    // Anywhere between 0 and 1000 - 400 = 600 is a place where the list may rest. Neither the
    // frames at scale 0 nor the jump to 1 may move it.
    content.SetAnchoredPosition({0, 250});
    RunFrames(3);
    page.SetLocalScale(1);
    RunFrames(3);
    EXPECT_EQ(content.AnchoredPosition().y, 250);
}

TEST_F(UiPointerTest, WhatMovesToAnotherCanvasIsFoundThereAtOnce) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill"><Canvas hasOwnOrder="true"/><HitTester/>
        <Object name="Card" rect="0 0 100 100"><Image/></Object></Object>)");
    SceneObject& other = Make(R"(<Object name="Other" rect="fill"><Canvas hasOwnOrder="true"/><HitTester/></Object>)");
    SceneObject& group = SceneObject::Create("Group", &other);  // without a rect
    SceneObject& card = *page.FindChild("Card");
    EXPECT_EQ(EventSystem::HitsAt({540, 960}).size(), 1u);
    card.SetPosition({100, 100, 0});
    // Moves the card below an object without a rect, so the search for its canvas has to pass
    // through that. The card keeps its place on the screen.
    card.SetParent(&group);
    EXPECT_EQ(EventSystem::HitsAt({100, 100}).size(), 1u);
    // If the card were still listed with its former canvas, it would go with the page.
    page.SetActive(false);
    EXPECT_EQ(EventSystem::HitsAt({100, 100}).size(), 1u);
    Destroy(other.GetComponent<Canvas>());  // the next canvas above takes over
    EXPECT_EQ(EventSystem::HitsAt({100, 100}).size(), 1u);
}

TEST_F(UiPointerTest, ReleaseAndDragsFollowTheFingerWhileAnotherTaps) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill">
        <Object name="Stick" rect="0 0 200 200"><Image/><PressNote/><DragNote/></Object>
        <Object name="Pause" rect="0 500 100 100"><Image/><PressNote/></Object>
    </Object>)");
    Look();
    InputDevices::Touch(1, {540, 960});
    RunFrames(1);
    InputDevices::MoveTouch(1, {540, 1400});
    // The second finger comes down in the middle of Pause, at 960 + 500. Its whole tap fits into
    // the frame in which the first one starts to drag.
    InputDevices::Touch(2, {540, 1460});
    InputDevices::Lift(2);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"Stick down on Stick", "Stick begin", "Stick drag", "Pause down on Pause", "Pause up",
                              "Pause click"}));
    // All in one frame, and still a click, since press and drag belong to the same object.
    InputDevices::MoveTouch(1, {540, 980});
    InputDevices::Lift(1);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"Stick drag", "Stick up", "Stick click", "Stick end"}));
    // 440 up and 420 down again, with the first stretch counted in full.
    EXPECT_EQ(page.FindChild("Stick")->GetComponent<DragNote>()->way, (Vector2{0, 20}));

    // Released elsewhere: no click. Switched off in between: nothing more, though it comes back.
    Slide({540, 960}, {540, 1300});
    InputDevices::Lift(1);
    RunFrames(1);
    EXPECT_EQ(Taken().back(), "Stick end");
    InputDevices::Touch(1, {540, 960});
    RunFrames(1);
    // The press is forgotten when its object is switched off, so the later lift brings no up,
    // click or end.
    page.FindChild("Stick")->SetActive(false);
    RunFrames(1);
    page.FindChild("Stick")->SetActive(true);
    InputDevices::Lift(1);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"Stick down on Stick"}));
}

namespace {

// 500 x 600 pixels around the middle of the screen, with one long card in it.
constexpr const char* LongList = R"(<Object name="List" rect="0 0 500 600"><Image/>
    <ScrollView content="Content" horizontal="false"/><RectMask/>
    <Object name="Content" rect="wide top -4000 8000" pivot="0.5 1">
        <Object name="Card" rect="fill 100 0 0 0"><Image/><PressNote/></Object>
    </Object>
</Object>)";

}

TEST_F(UiPointerTest, AFlickGlidesOnAndTheTapThatStopsItPressesNothing) {
    SceneObject& list = Make(LongList);
    RectTransform& content = *list.GetComponent<ScrollView>()->Content();
    Look();
    auto y = [&] { return content.AnchoredPosition().y; };
    // Ten frames of 0.02 are a fifth of a second.
    auto waysInTenFrames = [&] {
        float before = y();
        RunFrames(10, 0.02);
        return y() - before;
    };
    // As fingers do it, the last movement and the release arrive in one frame.
    for (int frames : {1, 2, 3, 6}) {
        content.SetAnchoredPosition({0, 0});
        RunFrames(2, 0.02);
        // Drops the notes of the round before.
        Taken();
        InputDevices::Touch(1, {540, 800});
        RunFrames(1, 0.02);
        for (int frame = 1; frame <= frames; ++frame) {
            InputDevices::MoveTouch(1, {540, 800 + 60.0f * static_cast<float>(frame)});
            if (frame == frames) InputDevices::Lift(1);
            RunFrames(1, 0.02);
        }
        // The list follows after the first 20 units: three frames of 60 move it by 160.
        EXPECT_NEAR(y(), 60 * frames - 20, 1) << "without what a finger may slip";
        EXPECT_GT(waysInTenFrames(), 200) << frames;
        // The card gets its up without a click, since the list has taken the finger over.
        EXPECT_EQ(Taken(), (Calls{"Card down on Card", "Card up"}));
        // Tap waits about half a second first, and the list is still gliding then. This tap only
        // stops it, and the next one at the same point presses again.
        Tap({540, 960});
        EXPECT_EQ(Taken(), Calls{});
        EXPECT_EQ(waysInTenFrames(), 0);
        Tap({540, 960});
        EXPECT_EQ(Taken(), (Calls{"Card down on Card", "Card up", "Card click"}));
    }

    // Whoever rests before he lifts the finger wants to stay there.
    Slide({540, 800}, {540, 1000});
    // The finger lies still for 0.2 seconds, which has to wipe out the speed of the slide before
    // it is lifted.
    RunFrames(10, 0.02);
    InputDevices::Lift(1);
    RunFrames(1, 0.02);
    EXPECT_LT(waysInTenFrames(), 10);
}

// At 15 frames a second a flick is over in two of them, and the finger is lifted somewhere between.
TEST_F(UiPointerTest, AFlickGoesAsFarAtEveryFrameRate) {
    RectTransform& content = *Make(LongList).GetComponent<ScrollView>()->Content();
    constexpr double Duration = 0.12, Speed = 1500;
    // Plays a finger that moves 1500 * 0.12 = 180 pixels, seen at steps of one frame. The second
    // argument is how much of the first frame had passed when the touch came. At 15 frames a
    // second with 0 the finger is seen at 900 and then at 980; with 0.05 it is seen at 825, 925
    // and 980.
    auto flick = [&](double frame, double beginning) {
        content.SetAnchoredPosition({0, 0});
        RunFrames(2);
        InputDevices::Touch(1, {540, 800});
        for (double time = frame - beginning;; time += frame) {
            // min stops the finger where it is lifted, so the last frame doesn't add way of its
            // own.
            InputDevices::MoveTouch(1, {540, static_cast<float>(800 + Speed * std::min(time, Duration))});
            if (time >= Duration) InputDevices::Lift(1);
            RunFrames(1, frame);
            if (time >= Duration) break;
        }
        // Five seconds, so that the glide has run out before the place is read.
        for (double time = 0; time < 5; time += frame) RunFrames(1, frame);
        return content.AnchoredPosition().y;
    };
    float usual = flick(1 / 144.0, 0);
    // The finger accounts for only 160 of this, so the rest is glide.
    EXPECT_GT(usual, 500);
    for (int rate : {15, 20, 30, 60})
        for (double beginning : {0.0, 0.25, 0.5, 0.75})
            EXPECT_NEAR(flick(1.0 / rate, beginning / rate), usual, 0.2f * usual) << rate << ", " << beginning;
}

TEST_F(UiPointerTest, AListFollowsOneFinger) {
    RectTransform& content = *Make(LongList).GetComponent<ScrollView>()->Content();
    auto y = [&] { return content.AnchoredPosition().y; };
    InputDevices::Touch(1, {400, 700});
    InputDevices::MoveTouch(1, {400, 920});
    RunFrames(1);
    // 220 less the 20 that a tap may slip.
    EXPECT_EQ(y(), 200);
    // A whole slide of the second finger changes nothing while the first one holds the list.
    Slide({600, 1200}, {600, 900}, 2);
    InputDevices::MoveTouch(1, {400, 930});
    RunFrames(1);
    EXPECT_EQ(y(), 210);
    // The other one goes on with it.
    InputDevices::Lift(1);
    InputDevices::MoveTouch(2, {600, 940});
    RunFrames(1);
    // The second finger goes from 900 to 940 and the list takes all 40, without another allowance
    // for slipping.
    EXPECT_EQ(y(), 250);
}

TEST_F(UiPointerTest, ATapMaySlipByTheSameWayOnEveryScreen) {
    Ui().GetComponent<Canvas>()->SetDesignSize({1080, 1920});
    Make(LongList);
    for (int width : {540, 1080, 2160}) {
        Window::Resize(width, width * 16 / 9);
        float unit = static_cast<float>(width) / 1080;
        // Takes lengths in design units and turns them into pixels. The limit of 20 units is 10
        // pixels at width 540, so 18 units are 9 pixels and a click, and 22 are 11 and none.
        auto slip = [&](Vector2 from, float way) {
            Look();
            InputDevices::Touch(1, from * unit);
            RunFrames(1);
            InputDevices::MoveTouch(1, (from + Vector2{0, way}) * unit);
            InputDevices::Lift(1);
            // Leaves time for a list that was dragged to come to rest before the next try.
            PassTime(0.8);
            return Taken().back();
        };
        EXPECT_EQ(slip({540, 960}, 18), "Card click") << width;
        EXPECT_EQ(slip({540, 960}, 22), "Card up") << width;
    }
}

TEST_F(UiPointerTest, AListThatShowsAllItHasTakesNoSlippedTap) {
    SceneObject& list = Make(LongList);
    // Exactly as high as the list, so there is nowhere to scroll. The 40 pixels below are twice
    // what a tap may slip, and still make a click.
    list.GetComponent<ScrollView>()->Content()->SetHeight(600);
    Slide({540, 960}, {540, 1000});
    InputDevices::Lift(1);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"Card down on Card", "Card up", "Card click"}));
}

TEST_F(UiPointerTest, BeyondAMaskNothingIsHit) {
    Make(LongList);
    // The list ends at 960 - 300 = 660. The card reaches far below that, but the mask cuts it off,
    // so only the tap at 670 leaves notes.
    Tap({540, 650});
    Tap({540, 670});
    EXPECT_EQ(Taken(), (Calls{"Card down on Card", "Card up", "Card click"}));
}

TEST_F(UiPointerTest, NothingReachesASceneThatIsAboutToGo) {
    SceneObject& page = Make(
        R"(<Object name="Page" rect="fill"><Object name="Pay" rect="0 0 200 200"><Image/><PressNote/></Object></Object>)");
    // Asks for the scene to be loaded in the middle of the press. The finger is lifted in the same
    // frame, yet neither the up nor the click arrives any more.
    page.FindChild("Pay")->GetComponent<PressNote>()->onPress = [] { Scenes::Load(0); };
    Tap({540, 960}, 1);
    EXPECT_EQ(Taken(), (Calls{"Pay down on Pay"}));
    InputDevices::Touch(2, {540, 960});
    RunFrames(2);
    EXPECT_EQ(Taken(), Calls{});
}

TEST_F(UiPointerTest, TriggersTakeOnlyWhatTheyHaveOperationsFor) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill"><Image/><PressNote/>
        <Object name="Preview" rect="0 0 200 200"><Image/></Object></Object>)");
    SceneObject& preview = *page.FindChild("Preview");
    PointerTrigger& trigger = preview.AddComponent<PointerTrigger>();
    float turned = 0;
    // Only Drag is added, so the press passes the trigger by and goes up to Page.
    trigger.Add(PointerEventKind::Drag, [&](const PointerEvent& event) { turned += event.movement.x; });
    Slide({540, 960}, {640, 960});
    // Four steps of 25. Slide doesn't lift the finger: Page gets its up because a drag has begun
    // on another object.
    EXPECT_EQ(turned, 100);
    EXPECT_EQ(Taken(), (Calls{"Page down on Preview", "Page up"}));
    trigger.Clear();
    PointerEvent event;
    event.hit = &preview;
    // Sent by hand, the event finds no taker on a trigger without operations, while Page still
    // takes a click.
    EXPECT_FALSE(EventSystem::Send(preview, PointerEventKind::Drag, event));
    EXPECT_TRUE(EventSystem::Send(page, PointerEventKind::Click, event));
    EXPECT_EQ(Taken(), (Calls{"Page click"}));
}

TEST_F(UiPointerTest, CanvasesBeforeACameraArePressedWhereTheyAreSeen) {
    // The camera is moved and turned on purpose, so that the sheet lies at a slant in the world
    // and places on the screen have to go through the camera.
    WriteContent("templates/View.xml", R"(<Object>
        <Object name="Camera" position="3 4 5" rotation="20 130 0"><Camera isMain="true"/></Object>
        <Object name="Sheet"><Canvas mode="Camera"/><HitTester/>
            <Object name="Corner" rect="top right -50 -50 100 100"><Image/><PressNote/></Object></Object>
    </Object>)");
    SceneObject& view = Clone(*Resources::LoadTemplate("View"));
    RunFrames(1);
    const Camera* camera = view.FindChild("Camera")->GetComponent<Camera>();
    RectTransform& corner = RectOf(view, "Sheet/Corner");
    // Corner's middle is 50 from the top and right edges, hence 1080 - 50 and 1920 - 50.
    Vector2 seen = RectTransform::WorldToScreen(corner.WorldCenter(), camera);
    EXPECT_LT(Distance(seen, {1030, 1870}), 0.5f);
    EXPECT_LT(corner.ScreenToLocal(seen + Vector2{10, 0}, camera)->x - 10, 0.1f);
    Tap({1030, 1870});
    EXPECT_EQ(Taken(), (Calls{"Corner down on Corner", "Corner up", "Corner click"}));
    // Turns the sheet edge-on to the camera. The line through the middle of the screen then runs
    // along the sheet and has no single point on it, so there is no result.
    view.FindChild("Sheet")->SetRotation(Quaternion::LookRotation(camera->Object().Right()));
    EXPECT_FALSE(RectOf(view, "Sheet").ScreenToLocal({540, 960}, camera));
}

}
