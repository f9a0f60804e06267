/*
 * Grows the graphics when the player enters the zone and shrinks them when he leaves, while
 * Refresh moves the arrow at once but turns it by a part per frame.
 */
#include "game/interface/bubbles/NavigationArrowCase.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(NavigationArrowCase)

void NavigationArrowCase::PlayerEnteredZone() {
    BaseNavigationArrowCase::PlayerEnteredZone();
    ScaleTo(1);
}

void NavigationArrowCase::PlayerLeavedZone() {
    BaseNavigationArrowCase::PlayerLeavedZone();
    ScaleTo(0);
}

void NavigationArrowCase::ScaleTo(float goal) {
    // The new scaling starts from the present size, so turning back halfway does not make the
    // arrow jump.
    scaling.Stop();
    scaling = StartRoutine(Motion::Play(0.3f, [this, from = graphicsTransform->LocalScale().x, goal](float part) {
        graphicsTransform->SetLocalScale(Lerp(from, goal, Motion::EaseOut(part)));
    }));
}

void NavigationArrowCase::Refresh(Vector3 start, Vector3 way) {
    constexpr float TurnsPerSecond = 4.7f;
    float part = Motion::PartOfWay(TurnsPerSecond, Time::Delta());
    Object().SetPositionAndRotation(start, Slerp(Object().Rotation(), Along(way), part));
}

}
