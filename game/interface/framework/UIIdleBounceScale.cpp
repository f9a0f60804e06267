/*
 * Runs one endless routine that waits, scales the target along a curve and waits again for a
 * random time. Play and Stop both put the base scale back, so a hop that is cut short leaves no
 * trace.
 */
#include "game/interface/framework/UIIdleBounceScale.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIIdleBounceScale)

void UIIdleBounceScale::OnCreated() {
    if (!targetRectTransform) targetRectTransform = RectTransform::Of(Object());
    if (targetRectTransform) baseScale = targetRectTransform->Object().LocalScale();
}

void UIIdleBounceScale::OnEnabled() {
    if (playOnEnable) Play();
}

void UIIdleBounceScale::Play() {
    // Keeps a second routine from running beside the first.
    Stop();
    if (targetRectTransform) bouncing = StartRoutine(Bounce());
}

void UIIdleBounceScale::Stop() {
    bouncing.Stop();
    if (targetRectTransform) targetRectTransform->Object().SetLocalScale(baseScale);
}

float UIIdleBounceScale::Delta() const { return useUnscaledTime ? Time::UnscaledDelta() : Time::Delta(); }

Routine UIIdleBounceScale::Bounce() {
    float pause = startDelay;
    while (true) {
        for (float waited = 0; waited < pause; waited += Delta()) co_await NextFrame();
        auto hop = [this](float part) {
            // With the default values the peak is 1 + 1 * 0.12 = 1.12, and the dip after it 1 -
            // 0.24 * 0.12 = 0.97.
            float factor = 1 + bounceCurve.At(part) * bounceStrength;
            targetRectTransform->Object().SetLocalScale(baseScale * Vector3{factor, factor, 1});
        };
        if (useUnscaledTime) co_await Motion::PlayUnscaled(bounceDuration, hop);
        else co_await Motion::Play(bounceDuration, hop);
        targetRectTransform->Object().SetLocalScale(baseScale);
        // Gives up at least one frame each round; with a pause and duration of 0 the loop might
        // otherwise never return.
        co_await NextFrame();
        pause = intervalMin < intervalMax ? Random::Range(intervalMin, intervalMax) : intervalMin;
    }
}

}
