/*
 * A movement control whose direction is a plain field that a test writes, so whoever asks for
 * movement reads it straight back; enabling, disabling and resetting leave it as it was.
 */
#pragma once

#include "engine/scene/ComponentType.h"
#include "game/interface/input/IControlBehavior.h"

namespace Tolvane {

using namespace Engine;

// Steers wherever a test wants to go.
class Thumb : public Component, public IControlBehavior {
public:
    Vector3 MovementInput() const override { return input; }
    bool IsMovementInputNonZero() const override { return input != Vector3::Zero; }
    void EnableMovementControl() override {}
    void DisableMovementControl() override {}
    void ResetControl() override {}
    Vector3 input;
    BOOST_DESCRIBE_CLASS(Thumb, (Component), (), (), ())
};
ENGINE_COMPONENT(Thumb)

}
