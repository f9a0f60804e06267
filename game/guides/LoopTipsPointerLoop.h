#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Leads a pointing hand along a lying eight, as a thumb goes on the joystick.
class LoopTipsPointerLoop : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void PlacePointer();

    Ref<RectTransform> loopRect, pointerRect;
    float cycleDuration = 2.8f;
    float horizontalRadiusScale = 0.36f, verticalRadiusScale = 0.4f;  // parts of the loop's size
    float phaseOffsetDegrees = -18;
    Vector2 pointerCenterOffset{0, -4};
    float elapsed = 0;  // in real time
    BOOST_DESCRIBE_CLASS(LoopTipsPointerLoop, (Component), (), (),
                         (loopRect, pointerRect, cycleDuration, horizontalRadiusScale, verticalRadiusScale,
                          phaseOffsetDegrees, pointerCenterOffset))
};

}
