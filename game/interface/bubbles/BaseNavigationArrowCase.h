#pragma once

#include "game/services/DistanceToggle.h"

namespace Tolvane {

// An arrow that leads somebody to a place or to something that moves. It is there from Show to DisableArrow.
class BaseNavigationArrowCase : public Engine::Component, public IDistanceToggle {
public:
    void Show(Engine::SceneObject& start, Engine::Vector3 newTargetPosition);
    void UpdateTargetPosition(Engine::Vector3 position) { targetPosition = position; }
    // Goes on pointing there while the target moves.
    void FixArrowToTarget(Engine::SceneObject& target) { fixedTargetTransform = &target; }
    void UnfixArrow() { fixedTargetTransform = nullptr; }
    void DisableArrow() { Object().SetActive(false); }

    bool IsShowing() const override { return Object().IsActiveSelf(); }
    bool IsVisible() const override { return isVisible; }
    float ShowingDistance() const override { return showingDistance; }
    Engine::Vector3 DistancePointPosition() const override { return targetPosition; }
    void PlayerEnteredZone() override { isVisible = true; }
    void PlayerLeavedZone() override { isVisible = false; }

    void OnAfterFrame() override { Follow(); }
    void OnDisabled() override { DistanceToggle::RemoveObject(this); }

protected:
    // Lays the arrow on its way from the start to the target.
    virtual void Refresh(Engine::Vector3 start, Engine::Vector3 way) = 0;
    // The direction of a way along the ground.
    static Engine::Quaternion Along(Engine::Vector3 way) {
        return Engine::Quaternion::LookRotation(way.WithY(0).Normalized());
    }

private:
    void Follow();

    float showingDistance = 12;
    Engine::Ref<Engine::SceneObject> parentTransform, fixedTargetTransform;
    Engine::Vector3 targetPosition;
    bool isVisible = false;
    BOOST_DESCRIBE_CLASS(BaseNavigationArrowCase, (Engine::Component), (), (), (showingDistance))
};

}
