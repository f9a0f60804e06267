#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/input/Keys.h"

namespace Engine {

enum class InputDevice { Keyboard, Mouse, Touch, Gamepad };

enum class PointerPhase { Began, Moved, Still, Ended, Cancelled };

// A finger on the screen, or a mouse button that is held: from the press to the release.
struct Pointer {
    std::int64_t id = 0;  // a new number for every press
    InputDevice device = InputDevice::Touch;
    MouseButton button = MouseButton::Left;
    bool isPrimary = false;                    // the left mouse button, or a finger that came down alone
    bool wasPressed = false;                   // in this frame; a quick tap may have ended in it as well
    PointerPhase phase = PointerPhase::Began;  // the latest of this frame
    Vector2 pressPosition;
    Vector2 position;

    bool WasReleased() const { return phase == PointerPhase::Ended; }
    bool IsOver() const { return phase == PointerPhase::Ended || phase == PointerPhase::Cancelled; }
};

// Touch, mouse, keys and gamepad as they are in this frame. Any of them may be missing: its questions then answer
// "no" or zero. Positions are pixels of the window from its bottom left corner.
//
// Nothing gets lost between two frames: a press and its release may both have happened in this one, and what a key or
// button did beyond that is told in the next.
class Input {
public:
    // Fingers and mouse buttons alike, the oldest first; those that ended in this frame are there for the last time.
    static const std::vector<Pointer>& Pointers();
    // The pointer that a game for one finger looks at.
    static bool WasPrimaryPressed();
    static bool WasPrimaryReleased();
    static bool IsPrimaryHeld();
    static Vector2 PrimaryPosition();  // of the device that was pressed, or else was used last

    static Vector2 MousePosition();
    static Vector2 Wheel();  // notches turned in this frame, y up
    static bool WasPressed(MouseButton button);
    static bool WasReleased(MouseButton button);

    // While somebody types, letters and digits are text and nothing else.
    static bool IsHeld(Key key);
    static bool WasPressed(Key key);
    static bool WasReleased(Key key);
    static bool WasAnyKeyPressed();
    // For text fields: the key went down or repeated itself while held; and the text that was typed, in UTF-8.
    static bool WasTyped(Key key);
    static const std::string& TypedText();
    // Between these the phone shows its keyboard.
    static void BeginTyping();
    static void EndTyping();

    static bool WasPressed(GamepadButton button);
    static bool WasReleased(GamepadButton button);
    static Vector2 LeftStick();  // x right, y up, length at most 1; zero in the dead zone

    static bool IsConnected(InputDevice device);
    static bool GaveInput(InputDevice device);  // in this frame; the noise of a resting gamepad is none
    static bool IsAtRest(InputDevice device);   // nothing on it is held or pushed

    // Reads the window's events and fixes the state for the frame.
    static void Sample();
};

}
