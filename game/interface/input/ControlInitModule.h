#pragma once

#include "game/interface/input/GamepadData.h"
#include "game/services/GameServices.h"
#include "game/services/Initializer.h"

namespace Tolvane {

using namespace Engine;

// Chooses what steers the hero when the game starts.
class ControlInitModule : public InitModule {
public:
    std::string ModuleName() const override { return "Control Manager"; }
    void CreateComponent() override;

private:
    bool selectAutomatically = true;  // what suits the device, in place of the following
    InputType inputType = InputType::Keyboard;
    Ref<GamepadData> gamepadData;
    BOOST_DESCRIBE_CLASS(ControlInitModule, (InitModule), (), (), (selectAutomatically, inputType, gamepadData))
};

}
