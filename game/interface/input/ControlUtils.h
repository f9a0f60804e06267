#pragma once

#include "engine/core/Vector.h"
#include "game/services/GameServices.h"

namespace Tolvane {

// What steers the hero on this device.
class ControlUtils {
public:
    static InputType GetCurrentInputType();  // the on-screen joystick when nobody has said otherwise
    // Without a touch screen, or with a gamepad in hand, movement keys and its left stick steer beside the joystick.
    static bool SupportsKeyboardWasdAlongsideJoystick();
};

}
