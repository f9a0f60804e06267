/*
 * Moves a rect from left to right through an area in an endless loop with pauses. Play ends a
 * running sweep, fills in missing references and starts the routine, which waits at the start and
 * then drives SetSweepProgress through the curve. Disabling stops it and returns the rect to the
 * start.
 */
#include "game/interface/widgets/UISweepLoopGlow.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/RectMask.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UISweepLoopGlow)

void UISweepLoopGlow::OnCreated() {
    TakeReferences();
    SnapToStart();
}

void UISweepLoopGlow::OnEnabled() {
    if (playOnEnable) Play();
}

void UISweepLoopGlow::OnDisabled() {
    Stop();
    SnapToStart();
}

void UISweepLoopGlow::Play() {
    Stop();
    TakeReferences();
    sweeping = StartRoutine(Sweep());
}

void UISweepLoopGlow::TakeReferences() {
    if (!glowRectTransform) glowRectTransform = RectTransform::Of(Object());
    if (!glowRectTransform) return;
    if (!visibleArea) visibleArea = glowRectTransform->Parent();
    // Taken once only: on a later Play the rect may lie somewhere along its way, and the whole
    // path would shift.
    if (!baseAnchoredPosition) baseAnchoredPosition = glowRectTransform->AnchoredPosition();
    if (visibleArea && ensureVisibleAreaMask) visibleArea->Object().GetOrAddComponent<RectMask>();
}

void UISweepLoopGlow::SetSweepProgress(float progress) {
    if (!glowRectTransform || !visibleArea) return;
    float seen = std::max(0.0f, visibleArea->Width() - 2 * visibleAreaPadding.x);
    // An area of 200, a glow of 50 and a travel padding of 60 give 125 + 60 = 185, so the glow
    // runs from -185 to 185 around its base.
    float reach = (seen + glowRectTransform->Width()) / 2 + std::max(0.0f, travelPadding);
    glowRectTransform->SetAnchoredPosition(*baseAnchoredPosition + Vector2{reach * (2 * progress - 1), 0});
}

Routine UISweepLoopGlow::Sweep() {
    // The start delay holds for the first pass; later ones wait for pauseDuration.
    float pause = startDelay;
    while (true) {
        SnapToStart();
        if (pause > 0 && useUnscaledTime) co_await UnscaledSeconds(pause);
        if (pause > 0 && !useUnscaledTime) co_await Seconds(pause);
        auto move = [this](float part) {
            SetSweepProgress(movementCurve.keys.empty() ? part : movementCurve.At(part));
        };
        float duration = std::max(sweepDuration, 0.01f);
        if (useUnscaledTime) co_await Motion::PlayUnscaled(duration, move);
        else co_await Motion::Play(duration, move);
        // Leaves the end position in place for a frame before the jump back.
        co_await NextFrame();
        pause = pauseDuration;
    }
}

}
