/*
 * Grows and shrinks an arrow in 0.3 seconds along a sine curve; both share one handle, so a later
 * call stops the earlier one.
 */
#include "game/interface/bubbles/TutorialArrowCase.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TutorialArrowCase)

namespace {

constexpr float ScaleSeconds = 0.3f;

}

void TutorialArrowCase::Show() {
    Object().SetActive(true);
    scaling.Stop();
    scaling = StartRoutine(
        Motion::Play(ScaleSeconds, [this](float part) { Object().SetLocalScale(std::sin(part * Pi / 2)); }));
}

void TutorialArrowCase::Hide(std::function<void()> onHidden) {
    scaling.Stop();
    scaling = StartRoutine(Shrink(std::move(onHidden)));
}

// A Show during the shrinking stops this routine, and onHidden is then not called.
Routine TutorialArrowCase::Shrink(std::function<void()> onHidden) {
    co_await Motion::Play(ScaleSeconds, [this](float part) { Object().SetLocalScale(std::cos(part * Pi / 2)); });
    Disable();
    if (onHidden) onHidden();
}

}
