#pragma once

#include "game/interface/input/DeviceControl.h"
#include "game/interface/input/GamepadButtonType.h"

namespace Tolvane {

// Steers by the gamepad's left stick. Hands over to the keyboard when that is used.
class GamepadControl : public DeviceControl {
public:
    GamepadControl() : DeviceControl(InputType::Gamepad) {}

    static bool WasButtonPressedThisFrame(GamepadButtonType button);
    static bool WasButtonReleasedThisFrame(GamepadButtonType button);

    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(GamepadControl, (DeviceControl), (), (), ())
};

}
