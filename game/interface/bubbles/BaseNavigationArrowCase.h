#pragma once

#include "game/services/DistanceToggle.h"

namespace Tolvane {

using namespace Engine;

// An arrow that leads somebody to a place or to something that moves. It is there from Show to DisableArrow.
class BaseNavigationArrowCase : public Component, public IDistanceToggle {
public:
    void Show(SceneObject& start, Vector3 newTargetPosition);
    void UpdateTargetPosition(Vector3 position) { targetPosition = position; }
    // Goes on pointing there while the target moves.
    void FixArrowToTarget(SceneObject& target) { fixedTargetTransform = &target; }
    void UnfixArrow() { fixedTargetTransform = nullptr; }
    void DisableArrow() { Object().SetActive(false); }

    bool IsShowing() const override { return Object().IsActiveSelf(); }
    bool IsVisible() const override { return isVisible; }
    float ShowingDistance() const override { return showingDistance; }
    Vector3 DistancePointPosition() const override { return targetPosition; }
    void PlayerEnteredZone() override { isVisible = true; }
    void PlayerLeavedZone() override { isVisible = false; }

    void OnAfterFrame() override { Follow(); }
    void OnDisabled() override { DistanceToggle::RemoveObject(this); }

protected:
    // Lays the arrow on its way from the start to the target.
    virtual void Refresh(Vector3 start, Vector3 way) = 0;
    // The direction of a way along the ground.
    static Quaternion Along(Vector3 way) { return Quaternion::LookRotation(way.WithY(0).Normalized()); }

private:
    void Follow();

    float showingDistance = 12;
    Ref<SceneObject> parentTransform, fixedTargetTransform;
    Vector3 targetPosition;
    bool isVisible = false;
    BOOST_DESCRIBE_CLASS(BaseNavigationArrowCase, (Component), (), (), (showingDistance))
};

}
