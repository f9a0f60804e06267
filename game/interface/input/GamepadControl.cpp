/*
 * Passes the left stick to Steer in each frame, until a missing gamepad or keyboard input makes
 * Control replace this source.
 */
#include "game/interface/input/GamepadControl.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GamepadControl)

namespace {

// Values outside the enum must not reach the cast in ButtonOf.
bool IsKnown(GamepadButtonType button) { return button >= GamepadButtonType::A && button <= GamepadButtonType::Select; }

}

bool GamepadControl::WasButtonPressedThisFrame(GamepadButtonType button) {
    return IsKnown(button) && Input::WasPressed(ButtonOf(button));
}

bool GamepadControl::WasButtonReleasedThisFrame(GamepadButtonType button) {
    return IsKnown(button) && Input::WasReleased(ButtonOf(button));
}

void GamepadControl::OnFrame() {
    // The change destroys the current source, so nothing may follow it here.
    if (!Input::IsConnected(InputDevice::Gamepad) || Input::GaveInput(InputDevice::Keyboard))
        return Control::ChangeInputType(InputType::Keyboard);
    Vector2 stick = Input::LeftStick();
    // While movement is off, the zero from the reset stays in place.
    if (IsMovementControlActive()) Steer({stick.x, 0, stick.y});
}

}
