/*
 * Sends made-up device events through InputDevices, runs frames, and checks what Input answers
 * afterwards. The two sides share state: RunFrames turns the waiting events into the picture of
 * one frame, and Input is asked about that picture. Order matters for this reason: events first,
 * then a frame, then the questions. Answers such as WasPressed hold for a single frame, while keys
 * and fingers stay down until they are released, lifted or cancelled.
 */
#include "engine/input/Input.h"
#include "engine/input/InputDevices.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

class InputTest : public EngineTest {};

TEST_F(InputTest, MissingDevicesAnswerNo) {
    RunFrames(1);
    for (InputDevice device : {InputDevice::Keyboard, InputDevice::Mouse, InputDevice::Touch, InputDevice::Gamepad}) {
        EXPECT_FALSE(Input::IsConnected(device));
        EXPECT_FALSE(Input::GaveInput(device));
        EXPECT_TRUE(Input::IsAtRest(device));
    }
    EXPECT_FALSE(Input::WasAnyKeyPressed() || Input::WasPrimaryPressed() || Input::IsHeld(Key::W));
    EXPECT_TRUE(Input::Pointers().empty());
    EXPECT_EQ(Input::LeftStick(), Vector2::Zero);
}

TEST_F(InputTest, PressAndReleaseOfOneFrameBothArrive) {
    InputDevices::Press(Key::P);
    InputDevices::Release(Key::P);
    InputDevices::Touch(7, {10, 20});
    InputDevices::MoveTouch(7, {30, 20});
    InputDevices::Lift(7);
    RunFrames(1);
    EXPECT_TRUE(Input::WasPressed(Key::P) && Input::WasReleased(Key::P) && !Input::IsHeld(Key::P));
    // The finger came and went within the frame and is still listed once, so that a quick tap is
    // not lost at a low frame rate.
    ASSERT_EQ(Input::Pointers().size(), 1u);
    const Pointer& tap = Input::Pointers()[0];
    EXPECT_TRUE(tap.wasPressed && tap.WasReleased() && tap.isPrimary);
    EXPECT_EQ(tap.pressPosition, (Vector2{10, 20}));
    EXPECT_EQ(tap.position, (Vector2{30, 20}));

    // A frame without events has to clear the one-frame answers and drop the lifted finger from
    // the list.
    RunFrames(1);
    EXPECT_FALSE(Input::WasPressed(Key::P) || Input::WasReleased(Key::P) || Input::GaveInput(InputDevice::Touch));
    EXPECT_TRUE(Input::Pointers().empty());
}

// One frame can show only one press of a button, so the second click waits for the next frame. The
// pointer of that click still stands at 5, 5, where it was made, while MousePosition is already at
// 90, 90.
TEST_F(InputTest, ADoubleClickWithinOneFrameIsTwoClicks) {
    InputDevices::MoveMouse({5, 5});
    for (int click = 0; click < 2; ++click) {
        InputDevices::Press(MouseButton::Left);
        InputDevices::Release(MouseButton::Left);
    }
    InputDevices::MoveMouse({90, 90});
    std::int64_t first = 0;
    for (int frame = 0; frame < 2; ++frame) {
        RunFrames(1);
        EXPECT_TRUE(Input::WasPressed(MouseButton::Left) && Input::WasReleased(MouseButton::Left)) << frame;
        ASSERT_EQ(Input::Pointers().size(), 1u) << frame;
        EXPECT_EQ(Input::Pointers()[0].position, (Vector2{5, 5})) << frame;
        // The exchange stores this frame's id and hands back the one before. The first round thus
        // compares with 0, the second compares the two clicks, which need different ids.
        EXPECT_NE(std::exchange(first, Input::Pointers()[0].id), Input::Pointers()[0].id);
    }
    EXPECT_EQ(Input::MousePosition(), (Vector2{90, 90}));
}

TEST_F(InputTest, ThePrimaryPointerIsTheFirstFinger) {
    InputDevices::Touch(0, {100, 100});
    RunFrames(1);
    EXPECT_TRUE(Input::WasPrimaryPressed() && Input::IsPrimaryHeld());

    // A second thumb, and the mouse that some touch screens pretend to have.
    InputDevices::Touch(1, {900, 100});
    InputDevices::MoveMouse({500, 500});
    RunFrames(1);
    EXPECT_FALSE(Input::WasPrimaryPressed());
    // Two fingers make two pointers; a mouse that merely moves adds none.
    EXPECT_EQ(Input::Pointers().size(), 2u);
    EXPECT_EQ(Input::PrimaryPosition(), (Vector2{100, 100}));

    InputDevices::MoveTouch(0, {120, 100});
    InputDevices::Lift(0);
    RunFrames(1);
    EXPECT_TRUE(Input::WasPrimaryReleased());
    EXPECT_EQ(Input::PrimaryPosition(), (Vector2{120, 100}));
    // The second finger's press belongs to an earlier frame, and it has not moved since.
    EXPECT_EQ(Input::Pointers()[1].phase, PointerPhase::Still);
}

TEST_F(InputTest, LosingTheWindowLetsGoOfEverythingWithoutARelease) {
    InputDevices::Touch(0, {1, 1});
    InputDevices::Press(Key::W);
    InputDevices::MoveLeftStick({0, 1});
    RunFrames(1);
    InputDevices::CancelAll();
    RunFrames(1);
    ASSERT_EQ(Input::Pointers().size(), 1u);
    // The finger stays listed for one more frame as Cancelled, so its end can be told from a tap.
    EXPECT_EQ(Input::Pointers()[0].phase, PointerPhase::Cancelled);
    EXPECT_FALSE(Input::WasPrimaryReleased());
    EXPECT_FALSE(Input::IsHeld(Key::W));
    EXPECT_TRUE(Input::IsAtRest(InputDevice::Gamepad));
}

TEST_F(InputTest, KeysRepeatOnlyForText) {
    InputDevices::Press(Key::Backspace);
    RunFrames(1);
    EXPECT_TRUE(Input::WasPressed(Key::Backspace) && Input::WasTyped(Key::Backspace));
    // A second Press without a Release between them is how a held key repeats.
    InputDevices::Press(Key::Backspace);
    InputDevices::Type("é");
    InputDevices::Type("灯");
    RunFrames(1);
    EXPECT_FALSE(Input::WasPressed(Key::Backspace) || Input::WasAnyKeyPressed());
    EXPECT_TRUE(Input::WasTyped(Key::Backspace));
    EXPECT_EQ(Input::TypedText(), "é灯");
}

TEST_F(InputTest, Gamepad) {
    InputDevices::MoveLeftStick({3, 4});
    InputDevices::PullRightTrigger(0.6f);
    RunFrames(1);
    // The stick is cut to length 1: 3, 4 has length 5, so y becomes 4 / 5 = 0.8.
    EXPECT_FLOAT_EQ(Input::LeftStick().y, 0.8f);
    EXPECT_TRUE(Input::WasPressed(GamepadButton::RightTrigger));
    EXPECT_TRUE(Input::GaveInput(InputDevice::Gamepad) && !Input::IsAtRest(InputDevice::Gamepad));

    InputDevices::MoveLeftStick({3, 4});  // no news
    RunFrames(1);
    EXPECT_FALSE(Input::GaveInput(InputDevice::Gamepad));

    InputDevices::DisconnectGamepad();
    RunFrames(1);
    // Unlike CancelAll, unplugging does report a release for the trigger that was held.
    EXPECT_TRUE(Input::WasReleased(GamepadButton::RightTrigger) && Input::IsAtRest(InputDevice::Gamepad));
    EXPECT_FALSE(Input::IsConnected(InputDevice::Gamepad));
}

}
