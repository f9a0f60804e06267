#include "game/interface/bubbles/LineNavigationArrowCase.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LineNavigationArrowCase)

namespace {

constexpr float GapToTarget = 2;

}

void LineNavigationArrowCase::Show(SceneObject& start, Vector3 newTargetPosition) {
    parentTransform = &start;
    fixedTargetTransform = nullptr;
    targetPosition = newTargetPosition;
    Object().SetActive(true);
    Draw();
}

void LineNavigationArrowCase::DisableArrow() { Object().SetActive(false); }

void LineNavigationArrowCase::OnAfterFrame() {
    if (fixedTargetTransform) targetPosition = fixedTargetTransform->Position();
    if (parentTransform) Draw();
}

void LineNavigationArrowCase::Draw() {
    Vector3 start = parentTransform->Position(), way = targetPosition - start;
    Vector3 flatWay{way.x, 0, way.z};
    Object().SetPositionAndRotation(start, Quaternion::LookRotation(flatWay.Normalized()));
    float length = std::max(way.Length() - GapToTarget, 0.0f);
    arrowLineRenderer->SetPoints({{}, Vector3::Forward * length});
    head->SetLocalPosition(Vector3::Forward * length);
    head->SetActive(length > 0);
}

}
