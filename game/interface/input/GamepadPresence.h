#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Notices whether the player has a gamepad in his hands. Its first input counts, and so does the next touch, click or
// key.
class GamepadPresence : public Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(GamepadPresence, (Component), (), (), ())
};

}
