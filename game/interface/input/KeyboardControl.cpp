/*
 * Turns held keys into a direction on the XZ plane, never longer than 1, which OnFrame steers by
 * and SampleWasdArrowMovementXZ adds to the left stick.
 */
#include "game/interface/input/KeyboardControl.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/input/Joystick.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(KeyboardControl)

namespace {

Vector3 SampleKeys() {
    auto axis = [](Key positive, Key alsoPositive, Key negative, Key alsoNegative) {
        bool isUp = Input::IsHeld(positive) || Input::IsHeld(alsoPositive);
        bool isDown = Input::IsHeld(negative) || Input::IsHeld(alsoNegative);
        // Opposite keys cancel out: D and A together give 1 - 1 = 0.
        return static_cast<float>(isUp) - static_cast<float>(isDown);
    };
    Vector3 keys{axis(Key::D, Key::Right, Key::A, Key::Left), 0, axis(Key::W, Key::Up, Key::S, Key::Down)};
    // W with D gives (1, 0, 1) with a squared length of 2, so it shrinks to about (0.71, 0, 0.71)
    // and diagonals are no faster.
    return keys.SquaredLength() > 1 ? keys.Normalized() : keys;
}

}

Vector3 KeyboardControl::SampleWasdArrowMovementXZ() {
    Joystick* joystick = Joystick::Instance();
    if (!joystick || !joystick->IsAvailable()) return Vector3::Zero;
    Vector2 stick = Input::LeftStick();
    Vector3 sum = SampleKeys() + Vector3{stick.x, 0, stick.y};
    // Only a sum longer than 1 is shortened, so a half-tilted stick keeps its smaller value.
    return sum.SquaredLength() > 1 ? sum.Normalized() : sum;
}

void KeyboardControl::OnFrame() {
    if (Input::GaveInput(InputDevice::Gamepad) && !Input::IsAtRest(InputDevice::Gamepad))
        return Control::ChangeInputType(InputType::Gamepad);
    if (IsMovementControlActive() && Input::IsConnected(InputDevice::Keyboard)) Steer(SampleKeys());
}

}
