/*
 * Declares a notice that one routine moves and fades; its position is worked out afresh from the
 * hero's at each step, so nothing has to be called per frame.
 */
#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

using namespace Engine;

// A notice that goes along with the hero, rises and fades.
class FloatingTextNoAmmoBehaviour : public FloatingTextBaseBehavior {
public:
    void OnCreated() override;
    void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) override;

private:
    Routine Show();

    Ref<Label> floatingText;
    Vector3 moveOffset{0, 1.2f, 0};
    float duration = 1.75f;

    // The size before any multiplier, which Activate scales from each time.
    Vector3 defaultScale;
    RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextNoAmmoBehaviour, (FloatingTextBaseBehavior), (), (),
                         (floatingText, moveOffset, duration))
};

}
