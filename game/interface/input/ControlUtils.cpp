/*
 * Asks the registered provider for the input type, and the connected devices for whether keys join
 * in beside the joystick.
 */
#include "game/interface/input/ControlUtils.h"

#include "engine/input/Input.h"
#include "game/interface/input/Control.h"

namespace Tolvane {

using namespace Engine;

InputType ControlUtils::GetCurrentInputType() {
    auto provider = GameServices::GetInputProvider();
    return provider ? provider->GetCurrentInputType() : InputType::UIJoystick;
}

bool ControlUtils::SupportsKeyboardWasdAlongsideJoystick() {
    // Without a touch screen this holds even if no keyboard is reported.
    return Control::IsGamepadInHand() || Input::IsConnected(InputDevice::Keyboard) ||
           !Input::IsConnected(InputDevice::Touch);
}

}
