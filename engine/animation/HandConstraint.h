#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Puts a hand onto a target after the animation, by bending the arm. Arms are rubber: when the target is out of reach,
// both parts grow alike. Each part of the arm hangs directly below the one before. A switched-off animator above it,
// as on a figure that has fallen, switches it off too.
class HandConstraint : public Component {
public:
    void SetArm(SceneObject* newUpperArm, SceneObject* newLowerArm, SceneObject* newHand);
    SceneObject* Target() const { return target.Get(); }
    void SetTarget(SceneObject* newTarget) { target = newTarget; }

    // 0 leaves the hand to the animation. The rig above has a weight of its own.
    void SetWeight(float newWeight) { weight = newWeight; }

    void OnEnabled() override;
    void OnDisabled() override;

    static void BendAll();

private:
    float PresentWeight() const;
    void Bend(float share) const;

    Ref<SceneObject> upperArm, lowerArm, hand, target;
    float weight = 1;
    BOOST_DESCRIBE_CLASS(HandConstraint, (Component), (), (), (upperArm, lowerArm, hand, target, weight))
};

}
