/*
 * Plays the bubble as one routine at a time: Show and Hide each stop what is running and start
 * their own, so either can cut the other short. Without a dialog box both do nothing.
 */
#include "game/world/level/loot/ChestHint.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestHint)

void ChestHint::Show() {
    if (!dialogBox) return;
    running.Stop();
    running = StartRoutine(PopHoldAndFade());
}

void ChestHint::Hide() {
    if (!dialogBox || !dialogBox->IsActiveSelf()) return;
    running.Stop();
    running = StartRoutine(Fade());
}

Routine ChestHint::PopHoldAndFade() {
    constexpr float popSeconds = 0.35f, biggest = 1.5f, biggestAt = 0.6f, holdSeconds = 2;
    dialogBox->SetActive(true);
    dialogBox->GetOrAddComponent<CanvasGroup>().SetAlpha(1);
    co_await Motion::Play(popSeconds, [this](float part) {
        // Grows from 0 to 1.5 in the first 0.21 of the 0.35 seconds, then settles to 1.
        dialogBox->SetLocalScale(part < biggestAt ? biggest * part / biggestAt
                                                  : Lerp(biggest, 1, (part - biggestAt) / (1 - biggestAt)));
    });
    co_await Seconds(holdSeconds);
    co_await Fade();
}

Routine ChestHint::Fade() {
    constexpr float seconds = 0.4f;
    CanvasGroup* group = &dialogBox->GetOrAddComponent<CanvasGroup>();
    // Fades from the present alpha, so a Hide in the middle of a fade doesn't flash back to full.
    co_await Motion::Play(seconds,
                          [group, start = group->Alpha()](float part) { group->SetAlpha(start * (1 - part)); });
    dialogBox->SetActive(false);
}

}
