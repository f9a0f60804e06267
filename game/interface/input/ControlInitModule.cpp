#include "game/interface/input/ControlInitModule.h"

#include "game/interface/input/Control.h"
#include "game/interface/input/ControlUtils.h"
#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/GamepadPresence.h"
#include "game/interface/input/KeyboardControl.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(ControlInitModule)

namespace {

// The game is made for one thumb on the screen; everything else joins in beside it.
class DefaultInputProvider : public IInputProvider {
public:
    InputType GetCurrentInputType() override { return InputType::UIJoystick; }
};

}

void ControlInitModule::CreateComponent() {
    GameServices::SetInputProvider(std::make_shared<DefaultInputProvider>());
    if (selectAutomatically) inputType = ControlUtils::GetCurrentInputType();
    Control::Init(inputType, gamepadData.Get());

    Initializer* initializer = Initializer::Instance();
    if (!initializer) return;
    initializer->Object().AddComponent<GamepadPresence>();
    // For the joystick the keyboard's source stays idle.
    if (inputType == InputType::Gamepad) initializer->Object().AddComponent<GamepadControl>().Init();
    else initializer->Object().AddComponent<KeyboardControl>().Init();
}

}
