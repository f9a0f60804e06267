/*
 * Turns elapsed real time into a place on the curve, each frame and once on enabling.
 */
#include "game/guides/LoopTipsPointerLoop.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LoopTipsPointerLoop)

void LoopTipsPointerLoop::OnEnabled() {
    elapsed = 0;
    PlacePointer();
}

void LoopTipsPointerLoop::OnFrame() {
    // Wraps without a jump, since both sines repeat after a full cycle: 2.7 plus 0.2 becomes 0.1
    // of 2.8.
    elapsed = std::fmod(elapsed + Time::UnscaledDelta(), cycleDuration);
    PlacePointer();
}

void LoopTipsPointerLoop::PlacePointer() {
    float turn = 2 * Pi * elapsed / cycleDuration + phaseOffsetDegrees * DegreesToRadians;
    // By default a loop 200 by 200 gives radii of 72 and 40.
    Vector2 radius = loopRect->Size() * Vector2{horizontalRadiusScale, verticalRadiusScale * 0.5f};
    Vector2 way = Vector2{std::sin(turn), std::sin(2 * turn)} * radius;
    pointerRect->SetAnchoredPosition(loopRect->AnchoredPosition() + pointerCenterOffset + way);
}

}
