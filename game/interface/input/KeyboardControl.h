#pragma once

#include "game/interface/input/DeviceControl.h"

namespace Tolvane {

using namespace Engine;

// Steers by W, A, S and D or the arrow keys. Hands over to the gamepad when that is used.
class KeyboardControl : public DeviceControl {
public:
    KeyboardControl() : DeviceControl(InputType::Keyboard) {}

    // What keys and the gamepad's left stick add to the joystick; zero while the joystick can't be used either.
    static Vector3 SampleWasdArrowMovementXZ();

    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(KeyboardControl, (DeviceControl), (), (), ())
};

}
