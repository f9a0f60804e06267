#pragma once

namespace Engine {

// Keys by their place, named after a US keyboard: W, A, S and D form the same cross everywhere.
enum class Key {
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Keypad0, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Enter, Escape, Space, Tab, Backspace, Delete,  // a phone's "back" is Escape
    Shift, Control, Alt,                           // either side
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Other,  // all the rest
    Count
};

enum class MouseButton { Left, Right, Middle, Count };

enum class GamepadButton {
    South, East, West, North, Start,
    PadLeft, PadRight, PadUp, PadDown,
    RightShoulder, LeftShoulder, LeftStick, RightStick, RightTrigger, LeftTrigger, Select,
    Count
};

}
