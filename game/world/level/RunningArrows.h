#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Lets the arrows below it light up one after the other, towards the way out.
class RunningArrows : public Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(RunningArrows, (Component), (), (), ())
};

}
