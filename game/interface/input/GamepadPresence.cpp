/*
 * Tells Control in each frame who was active: gamepad input wins over a touch or key in the same
 * frame, and without either the last state stays while the gamepad is connected.
 */
#include "game/interface/input/GamepadPresence.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/input/Control.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GamepadPresence)

void GamepadPresence::OnFrame() {
    if (Input::GaveInput(InputDevice::Gamepad)) Control::SetGamepadInHand(true);
    else if (!Input::Pointers().empty() || Input::WasAnyKeyPressed() || !Input::IsConnected(InputDevice::Gamepad))
        Control::SetGamepadInHand(false);
}

}
