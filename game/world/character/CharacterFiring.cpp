/*
 * Works out from touch, stick and keys whether the hero's guns may fire, while FireGate keeps the
 * state. RequireOneJoystickInputBeforeAttacking closes the gate and drops his target,
 * UpdateFireGate feeds it the controls each frame, and ShootBack opens it early when he is hit.
 * The enemy detector is switched along with the gate. Gate times come from the unscaled clock, so
 * slow motion does not stretch them.
 */
#include "engine/core/Time.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/ControlUtils.h"
#include "game/interface/input/Joystick.h"
#include "game/interface/input/KeyboardControl.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

bool DoKeysSteer() {
    return Control::CurrentInputType() == InputType::UIJoystick &&
           ControlUtils::SupportsKeyboardWasdAlongsideJoystick() &&
           KeyboardControl::SampleWasdArrowMovementXZ().SquaredLength() > 0.01f;
}

}

bool CharacterBehaviour::IsAttackingAllowed() const { return fireGate.IsOpen(Time::UnscaledNow()); }

bool CharacterBehaviour::IsPlayerMoving() {
    Joystick* joystick = Joystick::Instance();
    if (joystick && joystick->IsMovementInputNonZero()) return true;
    IControlBehavior* control = Control::CurrentControl();
    // The length is squared, so 0.01 stands for a deflection of 0.1: 0.05 counts as rest, 0.2 as
    // movement.
    return (control && control->MovementInput().SquaredLength() > 0.01f) || DoKeysSteer();
}

void CharacterBehaviour::RequireOneJoystickInputBeforeAttacking() {
    Joystick* joystick = Joystick::Instance();
    fireGate.Close(Time::UnscaledNow(), IsPlayerMoving() || (joystick && joystick->IsTouchActive()));
    OnCloseEnemyChanged(nullptr);
    SetDetectorActive(!fireGate.IsWaitingForTouch());
    // Forgets a press from before the gate closed, which UpdateFireGate would otherwise pass on as
    // a new one.
    if (joystick) joystick->ResetAttackGateJoystickPress();
    if (gunBehaviour) gunBehaviour->PushShootCooldownForRoomTransition(0.5f);
}

void CharacterBehaviour::AllowImmediateAttacking() {
    fireGate.OpenAtOnce(IsPlayerMoving());
    if (Joystick* joystick = Joystick::Instance()) joystick->ResetAttackGateJoystickPress();
}

// The fight has reached him while he was still looking around.
void CharacterBehaviour::ShootBack() {
    AllowImmediateAttacking();
    // The detector may have gone off when the gate closed; opening the gate alone would not bring
    // back the search for targets.
    SetDetectorActive(true);
}

void CharacterBehaviour::ExtendAttackingSuppression(float seconds) { fireGate.Extend(Time::UnscaledNow(), seconds); }

void CharacterBehaviour::UpdateFireGate() {
    Joystick* joystick = Joystick::Instance();
    FireGate::Controls controls;
    controls.wasPressed = joystick && joystick->AttackGateJoystickPressReceived();
    controls.isTouched = joystick && joystick->IsTouchActive();
    controls.areKeysHeld = DoKeysSteer();
    controls.isMoving = IsPlayerMoving();
    if (fireGate.Update(controls, Time::UnscaledNow())) SetDetectorActive(true);
}

}
