/*
 * Keeps the one current steering source and the chosen input type in static state that all callers
 * share. Init only stores its values; ChangeInputType also destroys the old source and adds a new
 * one, which registers itself through SetControl.
 */
#include "game/interface/input/Control.h"

#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/GamepadData.h"
#include "game/interface/input/KeyboardControl.h"
#include "game/services/Initializer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The source steers as soon as it has been made current.
template <class Source>
void AddSource() {
    if (Initializer* initializer = Initializer::Instance()) initializer->Object().AddComponent<Source>().Init();
}

}

void Control::Init(InputType newType, GamepadData* newGamepadData) {
    inputType = newType;
    gamepadData = newGamepadData;
    isInitialized = true;
}

void Control::ChangeInputType(InputType newType) {
    // Has to be set before AddSource: the new source's Init compares it with its own type and
    // switches itself off if they differ.
    inputType = newType;
    if (auto* source = dynamic_cast<Component*>(CurrentControl())) Destroy(source);
    if (newType == InputType::Keyboard) AddSource<KeyboardControl>();
    if (newType == InputType::Gamepad) AddSource<GamepadControl>();
    OnInputChanged.Raise(newType);
}

void Control::SetGamepadInHand(bool isInHand) {
    // Listeners hear only of a real change, so this can be called in every frame.
    if (std::exchange(isGamepadInHand, isInHand) != isInHand) OnInputChanged.Raise(inputType);
}

void Control::EnableMovementControl() {
    if (!IsControlValid()) return;
    // The reset comes first: enabling lets the joystick grab a thumb that is already down, and a
    // later reset would drop it again.
    currentControl->ResetControl();
    currentControl->EnableMovementControl();
}

void Control::DisableMovementControl() {
    if (!IsControlValid()) return;
    currentControl->ResetControl();
    currentControl->DisableMovementControl();
}

}
