/*
 * Raises its object on screens narrower in shape than the design, by a share of a lift worked out
 * from the canvas size. The base position is read once on creation and the lift is counted from
 * it, so repeated calls do not add up.
 */
#include "game/pages/lobby/TallScreenLift.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TallScreenLift)

namespace {

constexpr float DesignAspect = 0.5625f, FullLiftAspect = 0.72f * DesignAspect;
constexpr float PartOfHeight = 0.065f, LowestFullLift = 80, HighestFullLift = 220;

// In units, so that phones of one shape look alike whatever their resolution is.
float LiftFor(Vector2 screen) {
    if (screen.y <= 0) return 0;
    // Both differences are negative on a narrow screen; a wider one gives less than 0 and no lift.
    // For 1080 by 2400 it is -0.1125 / -0.1575 = 0.71, and 0.71 of 156 is about 111.
    float part = Clamp01((screen.x / screen.y - DesignAspect) / (FullLiftAspect - DesignAspect));
    return part * std::clamp(PartOfHeight * screen.y, LowestFullLift, HighestFullLift);
}

}

void TallScreenLift::OnCreated() {
    basePosition = RectTransform::Of(Object())->AnchoredPosition();
    ApplyNow();
}

void TallScreenLift::ApplyNow() {
    const Canvas* canvas = Canvas::Of(Object());
    if (!canvas) return;
    // The lower bound keeps a scale factor of 0 from dividing.
    Vector2 screen = canvas->PixelSize() * (1 / std::max(canvas->ScaleFactor(), 0.001f));
    Vector2 position = basePosition + Vector2{0, share * LiftFor(screen)};
    auto* rect = RectTransform::Of(Object());
    if (rect->AnchoredPosition() != position) rect->SetAnchoredPosition(position);
}

}
