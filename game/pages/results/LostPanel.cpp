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

constexpr float SlideSeconds = 0.15f, SlideEnd = -1200;

}

void LostPanel::Open() {
    row->Clear();
    Object().SetActive(true);
    SetPressable(false);
    SetUsable(true);
    auto* rect = GetComponent<RectTransform>();
    rect->SetAnchoredPosition({0, rect->AnchoredPosition().y});
    StartRoutine(Entrances::PopIn(rect));
}

void LostPanel::Show(const LevelRewardSessionService::UnpickedSummary& unpicked) {
    SetPressable(true);
    Sight::Forget(Object());  // nobody decides about what he hasn't seen
    if (unpicked.coins > 0) row->Add(CurrencyController::CoinItemId, unpicked.coins);
    if (unpicked.diamonds > 0) row->Add(CurrencyController::DiamondItemId, unpicked.diamonds);
    for (const auto& [item, count] : unpicked.items) row->Merge(item.itemId, count);
}

void LostPanel::SetUsable(bool isUsable) {
    getBtn->SetInteractable(isUsable);
    abandonBtn->SetInteractable(isUsable);
}

void LostPanel::SetPressable(bool isPressable) { Object().GetOrAddComponent<CanvasGroup>().SetBlocksHits(isPressable); }

void LostPanel::Close() {
    SetUsable(false);
    SetPressable(false);
    auto* rect = GetComponent<RectTransform>();
    Vector2 start = rect->AnchoredPosition();
    StartRoutine(Motion::PlayUnscaled(SlideSeconds, [this, rect, start](float part) {
        float eased = Motion::EaseOut(part);
        rect->SetAnchoredPosition({Lerp(start.x, SlideEnd, eased), start.y});
        Object().SetLocalScale({1 - 0.7f * eased, 1, 1});
        if (part == 1) CloseAtOnce();
    }));
}

}
