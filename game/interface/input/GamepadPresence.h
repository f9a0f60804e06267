#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Notices whether the player has a gamepad in his hands. Its first input counts, and so does the next touch, click or
// key.
class GamepadPresence : public Engine::Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(GamepadPresence, (Engine::Component), (), (), ())
};

}
