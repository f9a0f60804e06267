/*
 * Draws a feature's padlock shut or open whenever its object is enabled, and plays the opening for
 * a feature that was drawn shut before. An unlock that comes while the object is active takes the
 * same path through OnEnabled. The features seen shut are shared by all locks, so one page's lock
 * can remember for another's.
 */
#include "game/interface/framework/FunctionLock.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/rules/progression/FunctionUnlockModel.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FunctionLock)

void FunctionLock::OnCreated() {
    FunctionUnlockModel::OnFeatureUnlocked.Add(this, [this](FunctionUnlockFeature opened) {
        if (opened == feature && Object().IsActive()) OnEnabled();
    });
}

void FunctionLock::OnEnabled() {
    bool isOpen = FunctionUnlockGate::IsUnlocked(feature);
    Show(isOpen);
    // erase answers 1 only for a feature that was noted, so the opening plays once and later
    // enables just show it open.
    if (!isOpen) seenShut.insert(feature);
    else if (seenShut.erase(feature)) StartRoutine(Open());
}

void FunctionLock::Show(float openPart) {
    constexpr float QuietAlpha = 0.5f, Growth = 0.6f;
    lock->Object().SetActive(openPart < 1);
    lock->SetAlpha(1 - openPart);
    lock->Object().SetLocalScale(1 + Growth * openPart);
    // Halfway, at 0.5, the padlock has alpha 0.5 and scale 1.3, and the quiet parts have alpha
    // 0.75.
    for (const Ref<CanvasGroup>& part : quietParts) part->SetAlpha(Lerp(QuietAlpha, 1, openPart));
}

// Once its page has come in.
Routine FunctionLock::Open() {
    constexpr float RestSeconds = 0.7f, OpenSeconds = 0.5f;
    // OnEnabled has already drawn it open; this shuts it again for the wait.
    Show(0);
    co_await UnscaledSeconds(RestSeconds);
    co_await Motion::PlayUnscaled(OpenSeconds, [this](float part) { Show(part); });
}

}
