/*
 * Packs what a device reports into functions and queues them in InputState; Input::Sample carries
 * them out in the order they came. A function that answers false waits for the next frame and
 * holds back all behind it. So when a key goes down, up and down again between two frames, the
 * second press is told one frame later. Only Connect and Reset act at once.
 */
#include "engine/input/InputDevices.h"

#include "engine/input/InputState.h"

namespace Engine {

namespace {

// The operation is stored by value, as it runs long after the caller has returned. The device is
// marked as heard only when the operation succeeds, so input that has to wait counts in the frame
// where it takes effect.
template <class Operation>
void Report(InputDevice device, Operation operation) {
    InputState::Get().reports.push_back([device, operation] {
        InputState& state = InputState::Get();
        if (!operation(state)) return false;
        state.Heard(device);
        return true;
    });
}

// A move to the same place leaves the pointer Still. A pointer that came down in this frame stays
// Began even if it moves, so the press is not hidden.
void Move(InputState& state, Pointer& pointer, Vector2 position) {
    if (pointer.position == position) return;
    pointer.position = position;
    if (pointer.phase == PointerPhase::Still) pointer.phase = PointerPhase::Moved;
    if (pointer.isPrimary) state.primaryPosition = position;
}

// A stick or trigger. Reporting its present place again is no input.
template <class Value>
void MoveAxis(Value GamepadAxes::*axis, Value position) {
    // Doesn't go through Report, because an unchanged axis must not count as input. It still shows
    // that a gamepad is there.
    InputState::Get().reports.push_back([axis, position] {
        InputState& state = InputState::Get();
        state.connected.set(static_cast<std::size_t>(InputDevice::Gamepad));
        if (state.axes.*axis == position) return true;
        state.axes.*axis = position;
        state.Heard(InputDevice::Gamepad);
        return true;
    });
}

// Queues two reports, the axis first. If the button has changed that way already in this frame,
// only the second one waits. A position of 0.6 presses the button and 0.4 releases it; further
// reports on the same side change nothing.
void PullTrigger(float GamepadAxes::*axis, GamepadButton button, float position) {
    MoveAxis(axis, position);
    InputState::Get().reports.push_back([button, position] {
        Switches<GamepadButton>& buttons = InputState::Get().gamepadButtons;
        return position >= 0.5f ? buttons.Press(button) : buttons.Release(button);
    });
}

// A stick pushed to (1, 1) has the length 1.41 and becomes about (0.71, 0.71). Shorter positions
// stay as they are, zero included.
Vector2 AtMostOne(Vector2 position) { return position.SquaredLength() > 1 ? position.Normalized() : position; }

}

// Not queued, so IsConnected knows of it before the next frame.
void InputDevices::Connect(InputDevice device) { InputState::Get().connected.set(static_cast<std::size_t>(device)); }

void InputDevices::Touch(std::int64_t finger, Vector2 position) {
    Report(InputDevice::Touch, [=](InputState& state) {
        // A finger that comes down twice has been lifted unnoticed.
        if (Pointer* old = state.FindPointer(InputDevice::Touch, finger)) old->phase = PointerPhase::Cancelled;
        // A finger passes for the left button, since BeginPointer makes only left presses primary.
        state.BeginPointer(InputDevice::Touch, MouseButton::Left, finger, position);
        return true;
    });
}

void InputDevices::MoveTouch(std::int64_t finger, Vector2 position) {
    Report(InputDevice::Touch, [=](InputState& state) {
        // There is no pointer when the finger was never seen or was cancelled by CancelAll. Its
        // moves are then ignored until it comes down anew.
        if (Pointer* pointer = state.FindPointer(InputDevice::Touch, finger)) Move(state, *pointer, position);
        return true;
    });
}

void InputDevices::Lift(std::int64_t finger) {
    Report(InputDevice::Touch, [=](InputState& state) {
        // The pointer stays in the list until the next BeginFrame. After a quick tap it has both
        // wasPressed and the phase Ended.
        if (Pointer* pointer = state.FindPointer(InputDevice::Touch, finger)) pointer->phase = PointerPhase::Ended;
        return true;
    });
}

void InputDevices::MoveMouse(Vector2 position) {
    Report(InputDevice::Mouse, [=](InputState& state) {
        state.mousePosition = position;
        // A touch screen's virtual mouse must not carry the primary position away from a finger.
        bool hasPointers = !state.pointers.empty();
        // A pointer that ended in this frame is still in the list and holds the primary position,
        // too.
        if (!hasPointers) state.primaryPosition = position;
        // Each held button has a pointer of its own, and all of them follow the mouse.
        for (Pointer& pointer : state.pointers)
            if (pointer.device == InputDevice::Mouse && !pointer.IsOver()) Move(state, pointer, position);
        return true;
    });
}

void InputDevices::Press(MouseButton button) {
    Report(InputDevice::Mouse, [=](InputState& state) {
        // Read before Press changes it: a second press of a held button succeeds, but must not
        // begin a second pointer.
        bool wasHeld = state.mouseButtons.Has(state.mouseButtons.held, button);
        if (!state.mouseButtons.Press(button)) return false;
        // The button's number takes the place of the finger, so that Release finds the pointer
        // again. It begins where the mouse was last reported, so a move has to be reported before
        // the press.
        if (!wasHeld) state.BeginPointer(InputDevice::Mouse, button, static_cast<int>(button), state.mousePosition);
        return true;
    });
}

void InputDevices::Release(MouseButton button) {
    Report(InputDevice::Mouse, [=](InputState& state) {
        if (!state.mouseButtons.Release(button)) return false;
        // After CancelAll the pointer is over, and a late release finds none.
        if (Pointer* pointer = state.FindPointer(InputDevice::Mouse, static_cast<int>(button)))
            pointer->phase = PointerPhase::Ended;
        return true;
    });
}

void InputDevices::TurnWheel(Vector2 notches) {
    Report(InputDevice::Mouse, [=](InputState& state) {
        // Several turns in one frame add up; BeginFrame sets the sum back to zero.
        state.wheel += notches;
        return true;
    });
}

void InputDevices::Press(Key key) {
    Report(InputDevice::Keyboard, [=](InputState& state) {
        if (!state.keys.Press(key)) return false;
        // Reached also when the key is held already, which is how repeats get to text fields. A
        // press that has to wait returns before this and is typed only once.
        state.typedKeys.set(static_cast<std::size_t>(key));
        return true;
    });
}

void InputDevices::Release(Key key) {
    Report(InputDevice::Keyboard, [=](InputState& state) { return state.keys.Release(key); });
}

void InputDevices::Type(std::string text) {
    Report(InputDevice::Keyboard, [text = std::move(text)](InputState& state) {
        state.typedText += text;
        return true;
    });
}

void InputDevices::Press(GamepadButton button) {
    Report(InputDevice::Gamepad, [=](InputState& state) { return state.gamepadButtons.Press(button); });
}

void InputDevices::Release(GamepadButton button) {
    Report(InputDevice::Gamepad, [=](InputState& state) { return state.gamepadButtons.Release(button); });
}

void InputDevices::MoveLeftStick(Vector2 position) { MoveAxis(&GamepadAxes::leftStick, AtMostOne(position)); }
void InputDevices::MoveRightStick(Vector2 position) { MoveAxis(&GamepadAxes::rightStick, AtMostOne(position)); }

void InputDevices::PullLeftTrigger(float position) {
    PullTrigger(&GamepadAxes::leftTrigger, GamepadButton::LeftTrigger, position);
}

void InputDevices::PullRightTrigger(float position) {
    PullTrigger(&GamepadAxes::rightTrigger, GamepadButton::RightTrigger, position);
}

// Queued directly, because Report would mark the gamepad as connected again. Held buttons count as
// released in that frame.
void InputDevices::DisconnectGamepad() {
    InputState::Get().reports.push_back([] {
        InputState& state = InputState::Get();
        state.gamepadButtons.ReleaseAll();
        state.axes = {};
        state.connected.reset(static_cast<std::size_t>(InputDevice::Gamepad));
        return true;
    });
}

// Takes its place in the queue, so whatever was reported earlier still happens first. No device is
// marked as heard, since the player did nothing. Pointers become Cancelled and not Ended, so
// WasReleased stays false for them.
void InputDevices::CancelAll() {
    InputState::Get().reports.push_back([] {
        InputState& state = InputState::Get();
        state.CancelPointers();
        state.mouseButtons.ReleaseAll();
        state.keys.ReleaseAll();
        state.gamepadButtons.ReleaseAll();
        state.axes = {};
        return true;
    });
}

// Drops the queue as well, and pointer numbers begin at 1 again.
void InputDevices::Reset() { InputState::Get() = {}; }

}
