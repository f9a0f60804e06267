/*
 * Declares a floating text that is driven by a single routine, with its distance and timings
 * described for the template and its running state kept out of that list.
 */
#pragma once

#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

using namespace Engine;

// A word that grows where it appears and drifts away.
class FloatingTextFollowBehaviour : public FloatingTextBaseBehavior {
public:
    void OnCreated() override;
    void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) override;

private:
    Routine Show(Vector3 fullSize);

    Ref<Label> floatingText;
    Vector3 offset{0, 1, 0};
    float time = 0.8f, scaleTime = 0.2f;

    // Read once on creation, so the multiplier of one activation doesn't build on that of the one
    // before.
    Vector3 defaultScale;
    RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextFollowBehaviour, (FloatingTextBaseBehavior), (), (),
                         (floatingText, offset, time, scaleTime))
};

}
