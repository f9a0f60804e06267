#pragma once

#include "game/interface/input/IControlBehavior.h"
#include "game/services/GameServices.h"

namespace Tolvane {

using namespace Engine;

class GamepadData;

// Which device steers the hero, and the switch that takes the controls away in pauses, at exits and after death.
class Control {
public:
    static void Init(InputType inputType, GamepadData* gamepadData = nullptr);
    static bool IsInitialized() { return isInitialized; }

    static InputType CurrentInputType() { return inputType; }
    static void ChangeInputType(InputType newType);
    static inline Event<InputType> OnInputChanged;  // also when a gamepad is taken up or laid down

    // Whether the player holds a gamepad: then its buttons press what the prompts on the screen say. It doesn't matter
    // for steering, so the joystick stays where it is.
    static bool IsGamepadInHand() { return isGamepadInHand || inputType == InputType::Gamepad; }
    static void SetGamepadInHand(bool isInHand);

    // What steers at this moment; empty when it is gone.
    static IControlBehavior* CurrentControl() { return currentControl.Get(); }
    static void SetControl(IControlBehavior* control) { currentControl = control; }
    static bool IsControlValid() { return CurrentControl() != nullptr; }

    // Both let go of whatever was held.
    static void EnableMovementControl();
    static void DisableMovementControl();

    static GamepadData* ButtonIcons() { return gamepadData.Get(); }

private:
    static inline InputType inputType = InputType::Keyboard;
    static inline bool isInitialized = false;
    static inline bool isGamepadInHand = false;
    static inline Ref<IControlBehavior> currentControl;
    static inline Ref<GamepadData> gamepadData;
};

}
