#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

// Makes the image on its object so large that it covers the whole screen undistorted. What reaches beyond is not seen.
class UIBackgroundAspectFill : public Engine::Component {
public:
    void ScaleBackgroundToFillScreen();

    void OnCreated() override { ScaleBackgroundToFillScreen(); }
    BOOST_DESCRIBE_CLASS(UIBackgroundAspectFill, (Engine::Component), (), (), ())
};

}
