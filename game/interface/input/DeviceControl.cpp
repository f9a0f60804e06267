/*
 * Keeps the input that a derived class passes to Steer until the next call or ResetControl. Init
 * makes a source current only if its device is the chosen one.
 */
#include "game/interface/input/DeviceControl.h"

namespace Tolvane {

using namespace Engine;

void DeviceControl::Init() {
    bool isChosen = Control::CurrentInputType() == ownType;
    SetEnabled(isChosen);
    if (!isChosen) return;
    Control::SetControl(this);
    isMovementControlActive = true;
}

void DeviceControl::ResetControl() {
    isMovementInputNonZero = false;
    movementInput = Vector3::Zero;
}

void DeviceControl::Steer(Vector3 input) {
    movementInput = input;
    bool wasNonZero = isMovementInputNonZero;
    // The length is squared, so the limit is a tilt of 0.1: 0.05 gives 0.0025 and counts as still.
    isMovementInputNonZero = input.SquaredLength() > 0.01f;
    if (isMovementInputNonZero && !wasNonZero) OnMovementInputActivated.Raise();
}

}
