#pragma once

#include "engine/input/Keys.h"
#include "game/interface/input/DeviceControl.h"
#include "game/interface/input/GamepadButtonType.h"

namespace Tolvane {

// Steers by the gamepad's left stick. Hands over to the keyboard when that is used.
class GamepadControl : public DeviceControl {
public:
    GamepadControl() : DeviceControl(InputType::Gamepad) {}

    static GamepadButton ButtonOf(GamepadButtonType button) { return static_cast<GamepadButton>(button); }
    static bool WasButtonPressedThisFrame(GamepadButtonType button);
    static bool WasButtonReleasedThisFrame(GamepadButtonType button);

    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(GamepadControl, (DeviceControl), (), (), ())
};

}
