/*
 * Offers the rewards left unpicked. Offer clears the row, lets panel and mask arrive, fills in the
 * cards and then waits until the object is switched off; Close slides the panel away and ends with
 * CloseAtOnce. Whoever awaits Offer thus goes on only after the panel has gone.
 */
#include "game/pages/results/LostPanel.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Sight.h"
#include "game/pages/results/Entrances.h"
#include "game/rules/inventory/CurrencyController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LostPanel)

namespace {

constexpr float SecondsBeforeCards = 0.4f, SlideSeconds = 0.15f, SlideEnd = -1200;
constexpr float MaskSeconds = 0.3f, MaskAlpha = 0.7f;

}

Routine LostPanel::Offer(LevelRewardSessionService::UnpickedSummary unpicked) {
    row->Clear();
    diamondsText->SetActive(unpicked.diamonds > 0);
    Object().SetActive(true);
    // Close leaves the panel far to the left, so x goes back to 0 for the next offer; y is kept.
    panel->SetAnchoredPosition({0, panel->AnchoredPosition().y});
    auto& group = Object().GetOrAddComponent<CanvasGroup>();
    group.SetAlpha(1);
    group.SetBlocksHits(false);  // nobody decides about what he hasn't seen
    // Neither routine is awaited: both run during the 0.4 s wait, and the panel's 0.35 s are over
    // before the cards come.
    StartRoutine(Entrances::PopIn(panel));
    StartRoutine(Motion::PlayUnscaled(MaskSeconds, [this](float part) { mask->SetAlpha(MaskAlpha * part); }));
    co_await UnscaledSeconds(SecondsBeforeCards);

    if (unpicked.coins > 0) row->Add(CurrencyController::CoinItemId, unpicked.coins);
    if (unpicked.diamonds > 0) row->Add(CurrencyController::DiamondItemId, unpicked.diamonds);
    for (const auto& [item, count] : unpicked.items) row->Merge(item.itemId, count);
    group.SetBlocksHits(true);
    Sight::Forget(Object());
    Sight::ForgetUntilPause(abandonBtn->Object());  // whoever taps through all pages must not lose it
    co_await Until([this] { return !Object().IsActiveSelf(); });
}

void LostPanel::Close() {
    Vector2 start = panel->AnchoredPosition();
    // start is captured by value, since Close returns long before the slide ends.
    StartRoutine(Motion::PlayUnscaled(SlideSeconds, [this, start](float part) {
        float eased = Motion::EaseOut(part);
        panel->SetAnchoredPosition({Lerp(start.x, SlideEnd, eased), start.y});
        panel->Object().SetLocalScale({1 - 0.7f * eased, 1, 1});
        GetComponent<CanvasGroup>()->SetAlpha(1 - eased);
        // The slide has to reach exactly 1, as the closing hangs on that last step.
        if (part == 1) CloseAtOnce();
    }));
}

}
