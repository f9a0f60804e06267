#pragma once

#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

using namespace Engine;

// A number that pops up where somebody was hit, stays to be read, and fades as it rises.
class FloatingTextHitBehaviour : public FloatingTextBaseBehavior {
public:
    void OnCreated() override;
    void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) override;

    void ReturnToPool();  // at once, instead of being read to the end

    // "-24" in painted digits. Whatever has no picture stays as it is.
    static std::string FormatAsSpriteText(std::string_view text, bool isCritical);

private:
    Routine Show(Vector3 fullSize, bool isCritical);
    Routine ShrinkOut();

    Ref<Label> textRef;
    bool useSpriteNumberFont = true;
    float disableDelay = 0.3f;  // seconds to read it
    Vector3 moveOffset{0, 0.55f, 0};

    Vector3 defaultScale;
    RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextHitBehaviour, (FloatingTextBaseBehavior), (), (),
                         (textRef, useSpriteNumberFont, disableDelay, moveOffset))
};

}
