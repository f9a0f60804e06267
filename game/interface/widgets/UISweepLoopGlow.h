#pragma once

#include <optional>

#include "engine/core/Color.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Lets a light run over a button again and again. Code that adds one sets the fields and calls Play.
class UISweepLoopGlow : public Component {
public:
    void Play();
    void Stop() { sweeping.Stop(); }
    void SnapToStart() { SetSweepProgress(0); }

    Ref<RectTransform> glowRectTransform;  // the own rect when empty
    Ref<RectTransform> visibleArea;        // the parent's when empty
    bool ensureVisibleAreaMask = true;     // the light is cut off at the edges of the area
    float sweepDuration = 1.1f, startDelay = 0, pauseDuration = 1.25f;
    bool playOnEnable = true;
    bool useUnscaledTime = true;
    Curve movementCurve{{{0, 0, 0, 0}, {1, 1, 0, 0}}};
    float travelPadding = 60;  // how far beyond the area it goes on each side
    Vector2 visibleAreaPadding;
    std::optional<Vector2> baseAnchoredPosition;  // the middle of its way; where it lies when first used

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void TakeReferences();
    void SetSweepProgress(float progress);  // 0 to 1
    Routine Sweep();

    RoutineHandle sweeping;
    BOOST_DESCRIBE_CLASS(UISweepLoopGlow, (Component),
                         (glowRectTransform, visibleArea, ensureVisibleAreaMask, sweepDuration, startDelay,
                          pauseDuration, playOnEnable, useUnscaledTime, movementCurve, travelPadding,
                          visibleAreaPadding),
                         (), ())
};

}
