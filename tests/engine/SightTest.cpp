/*
 * Checks that a press counts only if the person has had time to see what lies under the finger.
 * Each test builds a small page, lets it be looked at, changes it and taps after a number of
 * frames of 0.02 seconds, so frame counts stand for reaction times. Between rounds a longer pause
 * lets earlier taps and sights lapse, without which one round would spoil the next.
 */
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Sight.h"
#include "tests/engine/PressTest.h"

namespace Engine {

using SightTest = PressTest;

// How long eyes need, for all that can bring a button under a finger.
TEST_F(SightTest, APressMeansOnlyWhatHasBeenSeen) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill">
        <Object name="Pay" rect="0 0 200 200"><Image/><Button/><PressNote/>
            <Object name="Unseen hint" rect="fill"><CanvasGroup alpha="0"/><Image/></Object></Object>
        <Object name="Cover" rect="fill" active="false"><Canvas hasOwnOrder="true" order="5"/><HitTester/><CanvasGroup/>
            <Image color="#000000"/></Object>
    </Object>)");
    SceneObject &pay = *page.FindChild("Pay"), &cover = *page.FindChild("Cover");
    RectTransform& place = *RectTransform::Of(pay);
    auto& group = *cover.GetComponent<CanvasGroup>();
    struct Change {
        const char* name;
        std::function<void()> before, now;
    };
    const Change changes[] = {
        {"comes up", [&] { pay.SetActive(false); }, [&] { pay.SetActive(true); }},
        {"slides in",
         [&] {
             place.SetAnchoredPosition({300, 0});
         },
         [&] { place.SetAnchoredPosition({}); }},
        {"fades in", [&] { pay.GetOrAddComponent<CanvasGroup>().SetAlpha(0); },
         [&] { pay.GetComponent<CanvasGroup>()->SetAlpha(1); }},
        {"is uncovered", [&] { cover.SetActive(true); }, [&] { cover.SetActive(false); }},
        {"comes out of the dark",
         [&] {
             cover.SetActive(true);
             // The cover lets touches through here, so only its darkness can be the reason for
             // refusing a press. It stays half clear for the last change too.
             group.SetBlocksHits(false);
             group.SetAlpha(1);
         },
         [&] { group.SetAlpha(0.5f); }},
        {"means something else", [] {}, [&] { Sight::Forget(pay); }},
    };
    for (const Change& change : changes)
        for (int frames : {1, 5, 9, 11, 12, 20}) {
            PassTime(1);  // so that no tap is one of a series
            change.before();
            Look();
            change.now();
            RunFrames(frames, 0.02);
            InputDevices::Touch(1, {540, 960});
            InputDevices::Lift(1);
            RunFrames(1, 0.02);
            // Ten frames are 0.2 seconds: a tap 9 frames after the change is dropped, one after 11
            // counts.
            EXPECT_EQ(Taken().empty(), frames < 10) << change.name << ", " << frames;
        }
}

TEST_F(SightTest, WhoHammersOnWhatCostsSomethingHasMeantItOnce) {
    SceneObject& pay = Make(R"(<Object rect="0 0 200 200"><Image/><Button/></Object>)");
    int paid = 0;
    pay.GetComponent<Button>()->Clicked.Add(&pay, [&] {
        ++paid;
        Sight::ForgetUntilPause(pay);
    });
    constexpr int Taps = 12;
    // Gaps of up to 25 frames, half a second, never count as a pause, so 12 taps pay once. With 40
    // frames, 0.8 seconds, each tap is meant anew.
    for (auto [framesBetween, expected] : {std::pair(5, 1), {15, 1}, {25, 1}, {40, Taps}}) {
        PassTime(1);
        paid = 0;
        for (int tap = 0; tap < Taps; ++tap) {
            InputDevices::Touch(1, {540, 960});
            InputDevices::Lift(1);
            RunFrames(framesBetween, 0.02);
        }
        EXPECT_EQ(paid, expected) << framesBetween;
    }
}

TEST_F(SightTest, WhatFadesAwayTakesNoPressAndWhatPulsesDoes) {
    SceneObject& leave = Make(R"(<Object rect="0 0 200 200"><Image/><Button/><CanvasGroup/></Object>)");
    int clicks = 0;
    leave.GetComponent<Button>()->Clicked.Add(&leave, [&] { ++clicks; });
    // Fades evenly from full opacity to the lowest value, touches after the given number of frames
    // and returns the clicks. With one frame held, touch and lift fall into the same frame.
    auto clicksWhileItDims = [&](float seconds, float lowest, int framesBefore, int framesHeld) {
        leave.GetComponent<CanvasGroup>()->SetAlpha(1);
        PassTime(1);
        Look();
        clicks = 0;
        for (int frame = 1; frame <= framesBefore + framesHeld; ++frame) {
            float part = std::min(0.02f * static_cast<float>(frame) / seconds, 1.0f);
            leave.GetComponent<CanvasGroup>()->SetAlpha(Lerp(1, lowest, part));
            if (frame == framesBefore + 1) InputDevices::Touch(1, {540, 960});
            if (frame == framesBefore + framesHeld) InputDevices::Lift(1);
            RunFrames(1, 0.02);
        }
        return clicks;
    };
    for (int frames : {1, 2, 5, 8}) {
        // Opacity alone does not decide: one frame into this fade the touch comes at 0.8 and is
        // refused, while the last check below is accepted at a steady 0.4.
        EXPECT_EQ(clicksWhileItDims(0.2f, 0, frames, 1), 0) << frames;
        EXPECT_EQ(clicksWhileItDims(0.5f, 0.6f, frames, 1), 1) << frames;
    }
    // Touched at 0.9 and lifted at 0.7: a press begun early in the fade does not count either.
    EXPECT_EQ(clicksWhileItDims(0.2f, 0, 0, 3), 0) << "pressed before";
    EXPECT_EQ(clicksWhileItDims(0.2f, 0.4f, 20, 1), 1) << "dimmed, and stays";
}

// A dimmed page can still be read, so what lies beside a closed window answers at once; but not the second tap of the
// finger that has closed it.
TEST_F(SightTest, TheSecondOfTwoQuickTapsMeansNothingNew) {
    SceneObject& page = Make(R"(<Object name="Page" rect="fill">
        <Object name="Left" rect="-300 0 200 200"><Image/><PressNote/></Object>
        <Object name="Right" rect="300 0 200 200"><Image/><PressNote/></Object>
        <Object name="Mask" rect="fill"><Image color="#000000B0"/><PressNote/></Object>
    </Object>)");
    SceneObject& mask = *page.FindChild("Mask");
    // One of the frames runs after the tap so that it is handled, hence one less before it. A tap
    // can leave several notes, and the last one tells how it ended.
    auto tap = [](float x, int framesLater) {
        RunFrames(framesLater - 1, 0.02);
        InputDevices::Touch(1, {540 + x, 960});
        InputDevices::Lift(1);
        RunFrames(1, 0.02);
        Calls taken = Taken();
        return taken.empty() ? "nothing" : taken.back();
    };
    for (int frames : {2, 10, 20}) {
        PassTime(1);  // so that the last round's taps are forgotten
        mask.SetActive(true);
        Look();
        EXPECT_EQ(tap(-300, 1), "Mask click");
        mask.SetActive(false);
        // 20 units beside the first tap is still the same finger, so even 20 frames later it gets
        // nothing; the button far to the right answers after 2.
        EXPECT_EQ(tap(-280, frames), "nothing") << frames;
        EXPECT_EQ(tap(300, 2), "Right click") << frames;
        EXPECT_EQ(tap(300, 2), "Right click") << "what has been there all the time takes every tap";
    }
    // Whoever taps on and on sees in half a second that all is different now.
    for (int frames : {5, 8, 12}) {
        PassTime(1);
        mask.SetActive(true);
        Look();
        tap(-300, 1);
        mask.SetActive(false);
        // The half second runs from the closing and is not renewed by each tap. Tapping every 8
        // frames fails at 24 and succeeds at 32.
        for (int passed = frames; passed <= 40; passed += frames)
            EXPECT_EQ(tap(-300, frames) == "nothing", passed <= 25) << passed << " frames, one tap in " << frames;
    }
}

}
