#include "game/world/level/loot/ChestHint.h"

#include "engine/core/Time.h"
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
    for (float elapsed = 0; elapsed < popSeconds; elapsed += Time::Delta()) {
        float t = elapsed / popSeconds;
        dialogBox->SetLocalScale(t < biggestAt ? biggest * t / biggestAt
                                               : Lerp(biggest, 1, (t - biggestAt) / (1 - biggestAt)));
        co_await NextFrame();
    }
    dialogBox->SetLocalScale(1);
    co_await Seconds(holdSeconds);
    co_await Fade();
}

Routine ChestHint::Fade() {
    constexpr float seconds = 0.4f;
    CanvasGroup& group = dialogBox->GetOrAddComponent<CanvasGroup>();
    float start = group.Alpha();
    for (float elapsed = 0; elapsed < seconds; elapsed += Time::Delta()) {
        group.SetAlpha(Lerp(start, 0, elapsed / seconds));
        co_await NextFrame();
    }
    dialogBox->SetActive(false);
}

}
