#pragma once

#include "engine/core/Color.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Moves a button of a menu out of the screen sideways, and back to its place. Calls during a move do nothing.
class UIMainMenuButton {
public:
    void Init(float newRectXPosBehindOfTheScreen);
    void Show(bool immediately = false) { MoveTo(savedRectPosX, showStoreAdButtonsCurve, immediately); }
    void Hide(bool immediately = false) { MoveTo(rectXPosBehindOfTheScreen, hideStoreAdButtonsCurve, immediately); }

private:
    void MoveTo(float x, const Curve& curve, bool immediately);

    Ref<RectTransform> rect;
    Curve showStoreAdButtonsCurve = Curve::Line(0, 0, 1, 1);
    Curve hideStoreAdButtonsCurve = Curve::Line(0, 0, 1, 1);
    float showHideDuration = 0.3f;
    float savedRectPosX = 0, rectXPosBehindOfTheScreen = 0;
    RoutineHandle showHideCase;
    BOOST_DESCRIBE_CLASS(UIMainMenuButton, (), (), (),
                         (rect, showStoreAdButtonsCurve, hideStoreAdButtonsCurve, showHideDuration))
};

}
