/*
 * Translates SDL's events into reports to InputDevices: keys by their place, positions in pixels
 * from the bottom left, sticks freed of their noise. Window calls Start once its context exists,
 * passes on the events it doesn't use itself, and calls Stop before the context goes. Opened
 * gamepads are kept from the event that adds them until they are removed or Stop closes them. The
 * count of active text fields is kept here, too, and Input asks for it through IsTextWanted.
 */
#include "engine/input/WindowInput.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <map>
#include <optional>

#include "engine/core/Log.h"
#include "engine/device/Window.h"
#include "engine/input/Input.h"
#include "engine/input/InputDevices.h"

namespace Engine {

namespace {

// Sticks never come to rest exactly and rarely reach their rim.
constexpr float DeadZone = 0.15f, FullTilt = 0.95f;
// SDL's axes go from -32768 to 32767, so the lowest value comes out a little below -1 and has to
// be clamped.
constexpr float AxisRange = 32767.0f;

// The key is SDL's instance id, because the event of a removal names that and not the device's
// index. Each controller in here is open and has to be closed by whoever removes it.
std::map<SDL_JoystickID, SDL_GameController*> gamepads;
// An event brings one axis only, but the dead zone needs the length of both together, so the other
// one is remembered here.
Vector2 leftStick, rightStick;  // as the device reports them
// How many text fields are active, as counted by BeginTyping and EndTyping.
int typists = 0;

// Works only as long as Key lists these groups without gaps and in the same order as SDL.
// Sequence(Key::A, 2) is Key::C.
Key Sequence(Key first, int index) { return static_cast<Key>(static_cast<int>(first) + index); }

// Goes by the scancode, the key's place, and not by the letter printed on it. W lies 22 after A in
// SDL's list and in Key alike.
Key KeyOf(SDL_Scancode code) {
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return Sequence(Key::A, code - SDL_SCANCODE_A);
    // SDL puts 0 behind 9, while Key begins with it. So the runs start at 1, and both zeros are
    // handled below.
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return Sequence(Key::Digit1, code - SDL_SCANCODE_1);
    if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_9) return Sequence(Key::Keypad1, code - SDL_SCANCODE_KP_1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return Sequence(Key::F1, code - SDL_SCANCODE_F1);
    switch (code) {
        case SDL_SCANCODE_0: return Key::Digit0;
        case SDL_SCANCODE_KP_0: return Key::Keypad0;
        case SDL_SCANCODE_LEFT: return Key::Left;
        case SDL_SCANCODE_RIGHT: return Key::Right;
        case SDL_SCANCODE_UP: return Key::Up;
        case SDL_SCANCODE_DOWN: return Key::Down;
        case SDL_SCANCODE_HOME: return Key::Home;
        case SDL_SCANCODE_END: return Key::End;
        case SDL_SCANCODE_PAGEUP: return Key::PageUp;
        case SDL_SCANCODE_PAGEDOWN: return Key::PageDown;
        case SDL_SCANCODE_RETURN:
        case SDL_SCANCODE_KP_ENTER: return Key::Enter;
        case SDL_SCANCODE_ESCAPE:
        // The "back" of a phone.
        case SDL_SCANCODE_AC_BACK: return Key::Escape;
        case SDL_SCANCODE_SPACE: return Key::Space;
        case SDL_SCANCODE_TAB: return Key::Tab;
        case SDL_SCANCODE_BACKSPACE: return Key::Backspace;
        case SDL_SCANCODE_DELETE: return Key::Delete;
        case SDL_SCANCODE_LSHIFT:
        case SDL_SCANCODE_RSHIFT: return Key::Shift;
        case SDL_SCANCODE_LCTRL:
        case SDL_SCANCODE_RCTRL: return Key::Control;
        case SDL_SCANCODE_LALT:
        case SDL_SCANCODE_RALT: return Key::Alt;
        // All remaining keys share one entry, so they still count for WasAnyKeyPressed.
        default: return Key::Other;
    }
}

// Further buttons, such as those at the side of a mouse, have no counterpart and are ignored.
std::optional<MouseButton> ButtonOf(Uint8 button) {
    switch (button) {
        case SDL_BUTTON_LEFT: return MouseButton::Left;
        case SDL_BUTTON_RIGHT: return MouseButton::Right;
        case SDL_BUTTON_MIDDLE: return MouseButton::Middle;
        default: return std::nullopt;
    }
}

// SDL's A, B, X and Y stand for places here, A being the lowest. The triggers are not in this
// list: they arrive as axes, and InputDevices makes buttons of them.
std::optional<GamepadButton> GamepadButtonOf(Uint8 button) {
    switch (button) {
        case SDL_CONTROLLER_BUTTON_A: return GamepadButton::South;
        case SDL_CONTROLLER_BUTTON_B: return GamepadButton::East;
        case SDL_CONTROLLER_BUTTON_X: return GamepadButton::West;
        case SDL_CONTROLLER_BUTTON_Y: return GamepadButton::North;
        case SDL_CONTROLLER_BUTTON_START: return GamepadButton::Start;
        case SDL_CONTROLLER_BUTTON_BACK: return GamepadButton::Select;
        case SDL_CONTROLLER_BUTTON_DPAD_LEFT: return GamepadButton::PadLeft;
        case SDL_CONTROLLER_BUTTON_DPAD_RIGHT: return GamepadButton::PadRight;
        case SDL_CONTROLLER_BUTTON_DPAD_UP: return GamepadButton::PadUp;
        case SDL_CONTROLLER_BUTTON_DPAD_DOWN: return GamepadButton::PadDown;
        case SDL_CONTROLLER_BUTTON_LEFTSHOULDER: return GamepadButton::LeftShoulder;
        case SDL_CONTROLLER_BUTTON_RIGHTSHOULDER: return GamepadButton::RightShoulder;
        case SDL_CONTROLLER_BUTTON_LEFTSTICK: return GamepadButton::LeftStick;
        case SDL_CONTROLLER_BUTTON_RIGHTSTICK: return GamepadButton::RightStick;
        default: return std::nullopt;
    }
}

// Window coordinates run down from the top left corner and need not be pixels.
Vector2 PixelsOf(int x, int y) {
    // With a window of 800 x 600 units and 1600 x 1200 pixels, the point (100, 150) becomes (200,
    // 900): 100 * 2 across, and (600 - 150) * 2 up from the bottom.
    int width = 0, height = 0;
    if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_GetWindowSize(window, &width, &height);
    // Without a current window the size stays 0, and the division below would have no meaning.
    if (width <= 0 || height <= 0) return {};
    return {static_cast<float>(x) * static_cast<float>(Window::Width()) / static_cast<float>(width),
            static_cast<float>(height - y) * static_cast<float>(Window::Height()) / static_cast<float>(height)};
}

// SDL gives fingers as parts of the window from 0 to 1, counted down from the top. At a height of
// 1200 pixels, y = 0.25 becomes 900.
Vector2 PixelsOf(const SDL_TouchFingerEvent& touch) {
    return {touch.x * static_cast<float>(Window::Width()), (1 - touch.y) * static_cast<float>(Window::Height())};
}

// Keeps the direction and stretches the length between the two limits: 0.55 lies half way from
// 0.15 to 0.95 and becomes 0.5. The stick thus starts from zero at the edge of the dead zone,
// without a jump. A length of zero returns early and is never divided by.
Vector2 WithoutNoise(Vector2 stick) {
    float length = stick.Length();
    return length <= DeadZone ? Vector2::Zero : stick / length * InverseLerp(DeadZone, FullTilt, length);
}

void TranslateAxis(const SDL_ControllerAxisEvent& event) {
    float value = Clamp(static_cast<float>(event.value) / AxisRange, -1, 1);
    switch (event.axis) {
        case SDL_CONTROLLER_AXIS_LEFTX: leftStick.x = value; break;
        // SDL counts a stick's y downwards, the engine upwards.
        case SDL_CONTROLLER_AXIS_LEFTY: leftStick.y = -value; break;
        case SDL_CONTROLLER_AXIS_RIGHTX: rightStick.x = value; break;
        case SDL_CONTROLLER_AXIS_RIGHTY: rightStick.y = -value; break;
        case SDL_CONTROLLER_AXIS_TRIGGERLEFT:
            // A trigger has one axis only, so it is reported straight away and leaves the sticks
            // alone. It counts as a button from half way on, at a value of 0.55 here.
            return InputDevices::PullLeftTrigger(InverseLerp(DeadZone, FullTilt, value));
        case SDL_CONTROLLER_AXIS_TRIGGERRIGHT:
            return InputDevices::PullRightTrigger(InverseLerp(DeadZone, FullTilt, value));
        default: return;
    }
    // Both sticks are reported though only one has moved; InputDevices takes an unchanged position
    // for no input.
    InputDevices::MoveLeftStick(WithoutNoise(leftStick));
    InputDevices::MoveRightStick(WithoutNoise(rightStick));
}

// The index serves only to open the gamepad. Later events name it by the instance id under which
// it is stored here.
void ConnectGamepad(int index) {
    SDL_GameController* gamepad = SDL_GameControllerOpen(index);
    if (!gamepad) return Log::Warning("[Input] can't use the gamepad: {}", SDL_GetError());
    gamepads[SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(gamepad))] = gamepad;
    InputDevices::Connect(InputDevice::Gamepad);
}

void DisconnectGamepad(SDL_JoystickID id) {
    auto gamepad = gamepads.find(id);
    // A gamepad that could not be opened was never stored, and there is nothing to close.
    if (gamepad == gamepads.end()) return;
    SDL_GameControllerClose(gamepad->second);
    gamepads.erase(gamepad);
    // No more events will bring the sticks back to the middle, so they are reset here.
    leftStick = rightStick = {};
    // The device counts as connected as long as another gamepad is left.
    if (gamepads.empty()) InputDevices::DisconnectGamepad();
}

void TranslateMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEMOTION) return InputDevices::MoveMouse(PixelsOf(event.motion.x, event.motion.y));
    std::optional<MouseButton> button = ButtonOf(event.button.button);
    if (!button) return;
    // The move goes first, because the press begins its pointer at the last reported position of
    // the mouse.
    InputDevices::MoveMouse(PixelsOf(event.button.x, event.button.y));
    if (event.type == SDL_MOUSEBUTTONDOWN) InputDevices::Press(*button);
    else InputDevices::Release(*button);
}

}

void WindowInput::Start() {
    // A computer's window begins with it, and a Chinese input method would keep W, A, S and D for itself.
    SDL_StopTextInput();
    // Nobody can ask whether a computer has a mouse and keys; a phone has them when they are used.
    if (!SDL_HasScreenKeyboardSupport()) {
        InputDevices::Connect(InputDevice::Mouse);
        InputDevices::Connect(InputDevice::Keyboard);
    }
    if (SDL_GetNumTouchDevices() > 0) InputDevices::Connect(InputDevice::Touch);
    // SDL also sends an event for each gamepad that is plugged in already, so none has to be
    // opened here.
    if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0) Log::Warning("[Input] no gamepads: {}", SDL_GetError());
}

// The gamepads are closed while their subsystem is still running.
void WindowInput::Stop() {
    for (auto [id, gamepad] : gamepads) SDL_GameControllerClose(gamepad);
    gamepads.clear();
    leftStick = rightStick = {};
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void WindowInput::Translate(const SDL_Event& event) {
    switch (event.type) {
        // SDL sends this again and again while a key is held, and InputDevices takes the repeats
        // as typing.
        case SDL_KEYDOWN: return InputDevices::Press(KeyOf(event.key.keysym.scancode));
        case SDL_KEYUP: return InputDevices::Release(KeyOf(event.key.keysym.scancode));
        // The text lies inside the event, but Type takes a string of its own, so it can wait in
        // the queue.
        case SDL_TEXTINPUT: return InputDevices::Type(event.text.text);

        // A touch is also reported as a mouse by some systems; then it would count twice.
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) TranslateMouse(event);
            return;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID) TranslateMouse(event);
            return;
        // The precise values keep the parts of a notch that touchpads and fine wheels report.
        case SDL_MOUSEWHEEL: return InputDevices::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});

        case SDL_FINGERDOWN: return InputDevices::Touch(event.tfinger.fingerId, PixelsOf(event.tfinger));
        case SDL_FINGERMOTION: return InputDevices::MoveTouch(event.tfinger.fingerId, PixelsOf(event.tfinger));
        case SDL_FINGERUP:
            // The finger may be lifted at a new place. The move has to come before Lift, after
            // which the pointer is over and can't be found any more.
            InputDevices::MoveTouch(event.tfinger.fingerId, PixelsOf(event.tfinger));
            return InputDevices::Lift(event.tfinger.fingerId);

        // Here the event carries the device's index, but in the removal below the instance id.
        case SDL_CONTROLLERDEVICEADDED: return ConnectGamepad(event.cdevice.which);
        case SDL_CONTROLLERDEVICEREMOVED: return DisconnectGamepad(event.cdevice.which);
        case SDL_CONTROLLERAXISMOTION: return TranslateAxis(event.caxis);
        case SDL_CONTROLLERBUTTONDOWN:
            if (auto button = GamepadButtonOf(event.cbutton.button)) InputDevices::Press(*button);
            return;
        case SDL_CONTROLLERBUTTONUP:
            if (auto button = GamepadButtonOf(event.cbutton.button)) InputDevices::Release(*button);
            return;
        default: return;
    }
}

bool WindowInput::IsTextWanted() { return typists > 0; }

// One field may begin before another has ended.
void Input::BeginTyping() {
    // Only the first field starts SDL's text input. The count goes on without a window, too, so
    // IsTextWanted also works when nothing is shown.
    if (typists++ == 0 && SDL_WasInit(SDL_INIT_VIDEO)) SDL_StartTextInput();
}

void Input::EndTyping() {
    // Only the last field stops it. If a second field begins before the first has ended, the count
    // goes 1, 2, 1, and the phone's keyboard stays. Every BeginTyping needs exactly one EndTyping.
    if (--typists == 0 && SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

}
