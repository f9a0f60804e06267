#pragma once

#include "game/services/GameServices.h"

namespace Tolvane {

// What steers the hero on this device.
class ControlUtils {
public:
    static InputType GetCurrentInputType();  // the on-screen joystick when nobody has said otherwise
    // Whether movement keys and a gamepad's left stick steer beside the joystick: always where there is a keyboard, on
    // a laptop with a touch screen too, and with a gamepad in hand.
    static bool SupportsKeyboardWasdAlongsideJoystick();
};

}
