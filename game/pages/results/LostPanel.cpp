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

}

Routine LostPanel::Offer(LevelRewardSessionService::UnpickedSummary unpicked) {
    row->Clear();
    Object().SetActive(true);
    auto* rect = GetComponent<RectTransform>();
    rect->SetAnchoredPosition({0, rect->AnchoredPosition().y});
    auto& group = Object().GetOrAddComponent<CanvasGroup>();
    group.SetAlpha(1);
    group.SetBlocksHits(false);  // nobody decides about what he hasn't seen
    StartRoutine(Entrances::PopIn(rect));
    co_await UnscaledSeconds(SecondsBeforeCards);

    if (unpicked.coins > 0) row->Add(CurrencyController::CoinItemId, unpicked.coins);
    if (unpicked.diamonds > 0) row->Add(CurrencyController::DiamondItemId, unpicked.diamonds);
    for (const auto& [item, count] : unpicked.items) row->Merge(item.itemId, count);
    group.SetBlocksHits(true);
    Sight::Forget(Object());
    co_await Until([this] { return !Object().IsActiveSelf(); });
}

void LostPanel::Close() {
    auto* rect = GetComponent<RectTransform>();
    Vector2 start = rect->AnchoredPosition();
    StartRoutine(Motion::PlayUnscaled(SlideSeconds, [this, rect, start](float part) {
        float eased = Motion::EaseOut(part);
        rect->SetAnchoredPosition({Lerp(start.x, SlideEnd, eased), start.y});
        Object().SetLocalScale({1 - 0.7f * eased, 1, 1});
        GetComponent<CanvasGroup>()->SetAlpha(1 - eased);
        if (part == 1) CloseAtOnce();
    }));
}

}
