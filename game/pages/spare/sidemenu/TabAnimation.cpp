/*
 * Moves a rect to and fro by swapping start and goal after each way, until the routine is stopped
 * from outside.
 */
#include "game/pages/spare/sidemenu/TabAnimation.h"

#include <cmath>
#include <utility>

#include "engine/core/Motion.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Slow in the middle.
float QuadOutIn(float part) {
    // Runs from -1 to 1, and the product with its absolute value keeps the sign. A quarter of the
    // time gives 0.5 - 0.125 = 0.375 of the way.
    float fromMiddle = 2 * part - 1;
    return 0.5f + 0.5f * fromMiddle * std::abs(fromMiddle);
}

}

Routine TabAnimation::Play(RectTransform& tweenObject, Vector2 resultValue, float duration) {
    Vector2 startValue = tweenObject.AnchoredPosition();
    while (true) {
        co_await Motion::Play(duration, [&](float part) {
            tweenObject.SetAnchoredPosition(Lerp(startValue, resultValue, QuadOutIn(part)));
        });
        std::swap(startValue, resultValue);
    }
}

}
