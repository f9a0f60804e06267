#include "game/interface/bubbles/BaseNavigationArrowCase.h"

namespace Tolvane {

using namespace Engine;

// Show drops an earlier fixed target, so FixArrowToTarget has to come after it.
void BaseNavigationArrowCase::Show(SceneObject& start, Vector3 newTargetPosition) {
    parentTransform = &start;
    fixedTargetTransform = nullptr;
    targetPosition = newTargetPosition;
    isVisible = false;
    Object().SetActive(true);
    // Removing first keeps a second Show from registering the arrow twice.
    DistanceToggle::RemoveObject(this);
    DistanceToggle::AddObject(this);
    Follow();
}

void BaseNavigationArrowCase::Follow() {
    // Copied each time, so UnfixArrow leaves the arrow at the last position.
    if (fixedTargetTransform) targetPosition = fixedTargetTransform->Position();
    if (parentTransform) Refresh(parentTransform->Position(), targetPosition - parentTransform->Position());
}

}
