/*
 * Slides a page in from one side or out to one, or switches it at once if no side is set. Arrive
 * and Leave set their side back to 0 as they read it, so it holds for one change only. Both end in
 * Settle.
 */
#include "game/interface/framework/SlidingPage.h"

#include <utility>

#include "engine/core/Motion.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

void SlidingPage::Arrive() {
    slide.Stop();
    if (int side = std::exchange(showSide, 0)) slide = StartRoutine(Slide(true, side));
    else Settle(true);
}

void SlidingPage::Leave() {
    slide.Stop();
    int side = std::exchange(hideSide, 0);
    if (side == 0) return Settle(false);
    // It counts as hidden already, and is seen until it has left. Its buttons can't be pressed, but keep their colour.
    Canvas()->SetEnabled(true);
    Object().GetOrAddComponent<CanvasGroup>().SetBlocksHits(false);
    slide = StartRoutine(Slide(false, side));
}

Routine SlidingPage::Slide(bool isArriving, int side) {
    // Noted at the first slide only: a later one may begin while the page is still displaced by
    // one that was stopped.
    if (!restingPlace) restingPlace = Rect().AnchoredPosition();
    // For a width of 1080, side 1 is 1080 to the right and -1 as far to the left.
    Vector2 away = *restingPlace + Vector2{static_cast<float>(side) * Rect().Width(), 0};
    Vector2 from = isArriving ? away : *restingPlace, to = isArriving ? *restingPlace : away;
    co_await Motion::PlayUnscaled(SlideSeconds, [=, this](float part) {
        Rect().SetAnchoredPosition(from + (to - from) * Motion::EaseOut(part));
    });
    Settle(isArriving);
}

void SlidingPage::Settle(bool isVisible) {
    // A page that has left is put back too, ready to appear in place.
    if (restingPlace) Rect().SetAnchoredPosition(*restingPlace);
    Object().GetOrAddComponent<CanvasGroup>().SetBlocksHits(isVisible);
    Canvas()->SetEnabled(isVisible);
    Object().SetActive(isVisible);
}

}
