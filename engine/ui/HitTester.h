#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Lets the graphics of the canvas on its object be pressed. It speaks for those whose nearest canvas that is; without
// one, or while it is off, presses go through to whatever lies behind.
class HitTester final : public Component {
public:
    BOOST_DESCRIBE_CLASS(HitTester, (Component), (), (), ())
};

}
