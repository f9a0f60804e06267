/*
 * Answers questions about the present frame from the shared InputState. Sample has to run once at
 * the start of each frame: it clears what belonged to the last one and then carries out the
 * reports that InputDevices has queued. The other methods only read. While a text field is active,
 * IsHeld and WasPressed say "no" for keys that write text.
 */
#include "engine/input/Input.h"

#include <algorithm>

#include "engine/input/InputState.h"
#include "engine/input/WindowInput.h"

namespace Engine {

namespace {

const InputState& State() { return InputState::Get(); }

// Relies on the order in Key: letters, digits and keypad digits all stand before Left. So W is
// text while somebody types, but Enter is not.
bool IsText(Key key) { return key < Key::Left && WindowInput::IsTextWanted(); }

// There may be several primary pointers at once, such as a finger and the left mouse button; one
// that fits is enough.
template <class Condition>
bool HasPrimary(Condition condition) {
    return std::ranges::any_of(State().pointers,
                               [&](const Pointer& pointer) { return pointer.isPrimary && condition(pointer); });
}

}

// The order matters: BeginFrame after the reports would wipe out the presses they have just
// brought.
void Input::Sample() {
    InputState::Get().BeginFrame();
    InputState::Get().CarryOutReports();
}

const std::vector<Pointer>& Input::Pointers() { return State().pointers; }
bool Input::WasPrimaryPressed() {
    return HasPrimary([](const Pointer& pointer) { return pointer.wasPressed; });
}
bool Input::WasPrimaryReleased() {
    return HasPrimary([](const Pointer& pointer) { return pointer.WasReleased(); });
}
// A tap that began and ended within this frame was pressed and released, but is not held.
bool Input::IsPrimaryHeld() {
    return HasPrimary([](const Pointer& pointer) { return !pointer.IsOver(); });
}
Vector2 Input::PrimaryPosition() { return State().primaryPosition; }

Vector2 Input::MousePosition() { return State().mousePosition; }
Vector2 Input::Wheel() { return State().wheel; }

bool Input::WasPressed(MouseButton button) { return State().mouseButtons.Has(State().mouseButtons.pressed, button); }
bool Input::WasReleased(MouseButton button) { return State().mouseButtons.Has(State().mouseButtons.released, button); }

bool Input::IsHeld(Key key) { return !IsText(key) && State().keys.Has(State().keys.held, key); }
bool Input::WasPressed(Key key) { return !IsText(key) && State().keys.Has(State().keys.pressed, key); }
// Not held back while typing, so a key that went down before the typing began still tells its
// release.
bool Input::WasReleased(Key key) { return State().keys.Has(State().keys.released, key); }
// Counts keys that are text, too.
bool Input::WasAnyKeyPressed() { return State().keys.pressed.any(); }
bool Input::WasTyped(Key key) { return State().keys.Has(State().typedKeys, key); }
const std::string& Input::TypedText() { return State().typedText; }

bool Input::WasPressed(GamepadButton button) {
    return State().gamepadButtons.Has(State().gamepadButtons.pressed, button);
}
bool Input::WasReleased(GamepadButton button) {
    return State().gamepadButtons.Has(State().gamepadButtons.released, button);
}
Vector2 Input::LeftStick() { return State().axes.leftStick; }

bool Input::IsConnected(InputDevice device) { return State().connected[static_cast<std::size_t>(device)]; }
bool Input::GaveInput(InputDevice device) { return State().gaveInput[static_cast<std::size_t>(device)]; }

// The exact comparison with zero works for sticks because WindowInput turns everything inside the
// dead zone into zero. A finger lifted in this frame is still listed, but no longer counts as
// held.
bool Input::IsAtRest(InputDevice device) {
    switch (device) {
        case InputDevice::Keyboard: return State().keys.held.none();
        case InputDevice::Mouse: return State().mouseButtons.held.none();
        case InputDevice::Gamepad: return State().gamepadButtons.held.none() && State().axes == GamepadAxes();
        case InputDevice::Touch:
            return std::ranges::none_of(State().pointers, [](const Pointer& pointer) {
                return pointer.device == InputDevice::Touch && !pointer.IsOver();
            });
    }
    return true;
}

}
