#pragma once

#include <cstdint>
#include <string>

#include "engine/input/Input.h"

namespace Engine {

// What the devices report. The window's events arrive here, and so does what tests and automatic play make up:
//
//     InputDevices::Touch(1, {540, 300});
//     InputDevices::Lift(1);
//     Application::RunFrame(0.02);  // a tap
//
// Everything counts from the next frame on, in the order it came.
class InputDevices {
public:
    static void Connect(InputDevice device);  // one that has reported anything is connected as well

    static void Touch(std::int64_t finger, Vector2 position);
    static void MoveTouch(std::int64_t finger, Vector2 position);
    static void Lift(std::int64_t finger);

    static void MoveMouse(Vector2 position);
    static void Press(MouseButton button);
    static void Release(MouseButton button);
    static void TurnWheel(Vector2 notches);

    static void Press(Key key);  // again while it is held: the key repeats itself
    static void Release(Key key);
    static void Type(std::string text);

    static void Press(GamepadButton button);
    static void Release(GamepadButton button);
    static void MoveLeftStick(Vector2 position);  // x right, y up
    static void MoveRightStick(Vector2 position);
    static void PullLeftTrigger(float position);  // counts as a button, too, from half way on
    static void PullRightTrigger(float position);
    static void DisconnectGamepad();

    // The window lost the player's attention: all that is held is let go, and pointers end without a release.
    static void CancelAll();
    // Forgets devices, state and what is still to come.
    static void Reset();
};

}
