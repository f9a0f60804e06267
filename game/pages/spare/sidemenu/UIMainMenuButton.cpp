/*
 * Slides a rect between its resting x and one outside the screen. Init must record both before the
 * first Show or Hide, as they start at 0.
 */
#include "game/pages/spare/sidemenu/UIMainMenuButton.h"

#include "engine/core/Motion.h"

namespace Tolvane {

using namespace Engine;

void UIMainMenuButton::Init(float newRectXPosBehindOfTheScreen) {
    rectXPosBehindOfTheScreen = newRectXPosBehindOfTheScreen;
    savedRectPosX = rect->AnchoredPosition().x;
}

void UIMainMenuButton::MoveTo(float x, const Curve& curve, bool immediately) {
    if (showHideCase.IsRunning()) return;
    Vector2 start = rect->AnchoredPosition(), end{x, start.y};
    if (immediately) return rect->SetAnchoredPosition(end);
    // The lambda holds its own copies of the rect's Ref and the curve.
    showHideCase = rect->StartRoutine(Motion::PlayUnscaled(showHideDuration, [=, rect = rect](float part) {
        // A curve may shoot beyond its end.
        rect->SetAnchoredPosition(start + (end - start) * curve.At(part));
    }));
}

}
