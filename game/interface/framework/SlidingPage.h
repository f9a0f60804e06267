#pragma once

#include <optional>

#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// Base of pages that come and leave at a side of the screen when they are told to just before, and are simply there or
// gone otherwise.
class SlidingPage : public UIPage {
public:
    static constexpr float SlideSeconds = 0.28f;

    // For the next time it is shown or hidden: -1 left, 1 right.
    void PrepareShowFromSide(int side) { showSide = side < 0 ? -1 : 1; }
    void PrepareHideToSide(int side) { hideSide = side < 0 ? -1 : 1; }

protected:
    // The last thing that PlayShowAnimation and PlayHideAnimation do.
    void Arrive();
    void Leave();

private:
    void Settle(bool isVisible);
    Routine Slide(bool isArriving, int side);
    RectTransform& Rect() const { return *GetComponent<RectTransform>(); }

    int showSide = 0, hideSide = 0;  // 0: at once
    std::optional<Vector2> restingPlace;
    RoutineHandle slide;
    BOOST_DESCRIBE_CLASS(SlidingPage, (UIPage), (), (), ())
};

}
