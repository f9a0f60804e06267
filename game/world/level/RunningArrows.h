#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Lets the arrows below it light up one after the other, towards the way out.
class RunningArrows : public Engine::Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(RunningArrows, (Engine::Component), (), (), ())
};

}
