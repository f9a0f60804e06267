#include "game/interface/input/ControlUtils.h"

#include "engine/input/Input.h"

namespace Tolvane {

InputType ControlUtils::GetCurrentInputType() {
    auto provider = GameServices::GetInputProvider();
    return provider ? provider->GetCurrentInputType() : InputType::UIJoystick;
}

bool ControlUtils::SupportsKeyboardWasdAlongsideJoystick() {
    return !Engine::Input::IsConnected(Engine::InputDevice::Touch);
}

}
