#pragma once

#include "engine/scene/Component.h"
#include "game/interface/input/Control.h"

namespace Tolvane {

using namespace Engine;

// Base of the sources that read a device in every frame.
class DeviceControl : public Component, public IControlBehavior {
public:
    // Steers from now on when its device is the chosen one, else it switches itself off.
    void Init();

    Vector3 MovementInput() const override { return movementInput; }
    bool IsMovementInputNonZero() const override { return isMovementInputNonZero; }
    void EnableMovementControl() override { isMovementControlActive = true; }
    void DisableMovementControl() override { isMovementControlActive = false; }
    void ResetControl() override;

protected:
    explicit DeviceControl(InputType ownType = InputType::Keyboard) : ownType(ownType) {}
    bool IsMovementControlActive() const { return isMovementControlActive; }
    void Steer(Vector3 input);

private:
    InputType ownType;
    Vector3 movementInput;
    bool isMovementInputNonZero = false;
    bool isMovementControlActive = false;
    BOOST_DESCRIBE_CLASS(DeviceControl, (Component), (), (), ())
};

}
