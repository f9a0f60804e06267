#pragma once

#include "engine/core/Rect.h"
#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Engine {
class Camera;
}

namespace Tolvane {

using namespace Engine;

// A number that pops up where somebody was hit, stays to be read, and fades as it rises. It keeps clear of health bars,
// of words in the room, of other numbers and of the picture's edges.
class FloatingTextHitBehaviour : public FloatingTextBaseBehavior {
public:
    static constexpr int CallOrder = 130;  // after the health bars

    void OnCreated() override;
    void OnEnabled() override;
    void OnAfterFrame() override;
    void OnDisabled() override;
    void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) override;

    void ReturnToPool();  // at once, instead of being read to the end

    // "-24" in painted digits. Whatever has no picture stays as it is.
    static std::string FormatAsSpriteText(std::string_view text, bool isCritical);

private:
    Routine Show(Vector3 fullSize, bool isCritical);
    Routine ShrinkOut();

    // In pixels.
    Rect SeenBy(const Camera& camera, float scale) const;
    Vector2 WayOut(const Camera& camera, const Rect& picture) const;

    Ref<Label> textRef;
    bool useSpriteNumberFont = true;
    float disableDelay = 0.3f;  // seconds to read it
    Vector3 moveOffset{0, 0.55f, 0};
    bool givesWayAside = false;  // instead of upwards, and only to others that do

    Vector3 defaultScale;
    float fullScale = 0;  // when it has popped up
    RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextHitBehaviour, (FloatingTextBaseBehavior), (), (),
                         (textRef, useSpriteNumberFont, disableDelay, moveOffset, givesWayAside))
};

}
