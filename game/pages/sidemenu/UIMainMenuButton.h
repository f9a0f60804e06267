#pragma once

#include "engine/core/Color.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

// Moves a button of a menu out of the screen sideways, and back to its place. Calls during a move do nothing.
class UIMainMenuButton {
public:
    void Init(float newRectXPosBehindOfTheScreen);
    void Show(bool immediately = false) { MoveTo(savedRectPosX, showStoreAdButtonsCurve, immediately); }
    void Hide(bool immediately = false) { MoveTo(rectXPosBehindOfTheScreen, hideStoreAdButtonsCurve, immediately); }

private:
    void MoveTo(float x, const Engine::Curve& curve, bool immediately);

    Engine::Ref<Engine::RectTransform> rect;
    Engine::Curve showStoreAdButtonsCurve = Engine::Curve::Line(0, 0, 1, 1);
    Engine::Curve hideStoreAdButtonsCurve = Engine::Curve::Line(0, 0, 1, 1);
    float showHideDuration = 0.3f;
    float savedRectPosX = 0, rectXPosBehindOfTheScreen = 0;
    Engine::RoutineHandle showHideCase;
    BOOST_DESCRIBE_CLASS(UIMainMenuButton, (), (), (),
                         (rect, showStoreAdButtonsCurve, hideStoreAdButtonsCurve, showHideDuration))
};

}
