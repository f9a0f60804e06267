#pragma once

#include <optional>

#include "engine/core/Color.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

// Lets a light run over a button again and again. Code that adds one sets the fields and calls Play.
class UISweepLoopGlow : public Engine::Component {
public:
    void Play();
    void Stop() { sweeping.Stop(); }
    void SnapToStart() { SetSweepProgress(0); }

    Engine::Ref<Engine::RectTransform> glowRectTransform;  // the own rect when empty
    Engine::Ref<Engine::RectTransform> visibleArea;        // the parent's when empty
    bool ensureVisibleAreaMask = true;                     // the light is cut off at the edges of the area
    float sweepDuration = 1.1f, startDelay = 0, pauseDuration = 1.25f;
    bool playOnEnable = true;
    bool useUnscaledTime = true;
    Engine::Curve movementCurve{{{0, 0, 0, 0}, {1, 1, 0, 0}}};
    float travelPadding = 60;  // how far beyond the area it goes on each side
    Engine::Vector2 visibleAreaPadding;
    std::optional<Engine::Vector2> baseAnchoredPosition;  // the middle of its way; where it lies when first used

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void TakeReferences();
    void SetSweepProgress(float progress);  // 0 to 1
    Engine::Routine Sweep();

    Engine::RoutineHandle sweeping;
    BOOST_DESCRIBE_CLASS(UISweepLoopGlow, (Engine::Component),
                         (glowRectTransform, visibleArea, ensureVisibleAreaMask, sweepDuration, startDelay,
                          pauseDuration, playOnEnable, useUnscaledTime, movementCurve, travelPadding,
                          visibleAreaPadding),
                         (), ())
};

}
