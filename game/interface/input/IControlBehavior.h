#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vector.h"

namespace Tolvane {

using namespace Engine;

// Something that steers the hero: the on-screen joystick, the keyboard or a gamepad.
class IControlBehavior {
public:
    virtual ~IControlBehavior() = default;
    virtual Vector3 MovementInput() const = 0;  // x right, z up the screen; length at most 1
    virtual bool IsMovementInputNonZero() const = 0;
    virtual void EnableMovementControl() = 0;
    virtual void DisableMovementControl() = 0;
    virtual void ResetControl() = 0;

    Event<> OnMovementInputActivated;  // the player begins to steer
};

}
