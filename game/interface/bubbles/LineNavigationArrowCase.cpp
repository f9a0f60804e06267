/*
 * Draws a line from the start along the way, with the head at its end, both in local space.
 */
#include "game/interface/bubbles/LineNavigationArrowCase.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LineNavigationArrowCase)

void LineNavigationArrowCase::Refresh(Vector3 start, Vector3 way) {
    constexpr float GapToTarget = 2;
    Object().SetPositionAndRotation(start, Along(way));
    // A way of 5 gives a line of 3; one of 1.5 gives length 0 and hides the head.
    float length = std::max(way.Length() - GapToTarget, 0.0f);
    arrowLineRenderer->SetPoints({{}, Vector3::Forward * length});
    head->SetLocalPosition(Vector3::Forward * length);
    head->SetActive(length > 0);
}

}
