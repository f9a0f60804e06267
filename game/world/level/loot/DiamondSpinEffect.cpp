/*
 * Turns the visual once in 6 seconds and moves it 0.06 up and down once a second; an object
 * without children is its own visual.
 */
#include "game/world/level/loot/DiamondSpinEffect.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DiamondSpinEffect)

void DiamondSpinEffect::OnCreated() {
    visual = Object().ChildCount() > 0 ? &Object().Child(0) : &Object();
    startLocalPos = visual->LocalPosition();
}

void DiamondSpinEffect::OnFrame() {
    constexpr float degreesPerSecond = 60, height = 0.06f;
    visual->SetRotation(Quaternion::Euler({0, degreesPerSecond * Time::Delta(), 0}) * visual->Rotation());
    visual->SetLocalPosition(startLocalPos + Vector3::Up * (std::sin(Time::Now() * 2 * Pi) * height));
}

}
