#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// Makes the image on its object so large that it covers the whole screen undistorted. What reaches beyond is not seen.
class UIBackgroundAspectFill : public Component {
public:
    void ScaleBackgroundToFillScreen();

    void OnCreated() override { ScaleBackgroundToFillScreen(); }
    BOOST_DESCRIBE_CLASS(UIBackgroundAspectFill, (Component), (), (), ())
};

}
