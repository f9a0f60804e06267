#pragma once

#include "engine/scene/Component.h"
#include "game/interface/input/Control.h"

namespace Tolvane {

// Base of the sources that read a device in every frame.
class DeviceControl : public Engine::Component, public IControlBehavior {
public:
    // Steers from now on when its device is the chosen one, else it switches itself off.
    void Init();

    Engine::Vector3 MovementInput() const override { return movementInput; }
    bool IsMovementInputNonZero() const override { return isMovementInputNonZero; }
    void EnableMovementControl() override { isMovementControlActive = true; }
    void DisableMovementControl() override { isMovementControlActive = false; }
    void ResetControl() override;

protected:
    explicit DeviceControl(InputType ownType = InputType::Keyboard) : ownType(ownType) {}
    bool IsMovementControlActive() const { return isMovementControlActive; }
    void Steer(Engine::Vector3 input);

private:
    InputType ownType;
    Engine::Vector3 movementInput;
    bool isMovementInputNonZero = false;
    bool isMovementControlActive = false;
    BOOST_DESCRIBE_CLASS(DeviceControl, (Engine::Component), (), (), ())
};

}
