#pragma once

#include "engine/ui/Graphic.h"

namespace Tolvane {

using namespace Engine;

// Takes the colour out of the graphic on its object, as far as it is told. Other graphics stay as they are.
class UISaturationController : public Component {
public:
    float Saturation() const { return saturation; }
    void SetSaturation(float value);  // 0: grey, 1: full colour

    void OnEnabled() override { SetSaturation(saturation); }

private:
    float saturation = 1;
    BOOST_DESCRIBE_CLASS(UISaturationController, (Component), (), (), (saturation))
};

}
