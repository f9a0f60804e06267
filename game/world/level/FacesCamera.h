#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Keeps a sign in the room turned to whoever looks at the screen.
class FacesCamera : public Component {
public:
    static constexpr int CallOrder = 120;  // after the camera

    void OnAfterFrame() override;
    BOOST_DESCRIBE_CLASS(FacesCamera, (Component), (), (), ())
};

}
