/*
 * Rolls a power number from an old total to a new one on a page of its own, then hides that page.
 * Show opens the page and hands both totals to Play, which stores them and starts Count; Count
 * writes the label through SetText until its time is up. The stored totals are shared by the whole
 * run, so a running count has to end before a new one begins.
 */
#include "game/pages/equipment/UIPowerChangeTips.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/inventory/ItemData.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIPowerChangeTips)

void UIPowerChangeTips::Show(std::int64_t previousPower, std::int64_t currentPower) {
    if (previousPower == currentPower) return;
    UIController::ShowPage<UIPowerChangeTips>();
    if (auto* page = UIController::GetPage<UIPowerChangeTips>()) page->Play(previousPower, currentPower);
}

void UIPowerChangeTips::Play(std::int64_t previousPower, std::int64_t currentPower) {
    startPower = previousPower;
    targetPower = currentPower;
    // Left running, the earlier routine would write the same label and hide the page before the
    // new count is done.
    counting.Stop();
    counting = StartRoutine(Count());
}

Routine UIPowerChangeTips::Count() {
    constexpr float RollDuration = 0.4f, HoldDuration = 1.2f;
    auto roll = [this](float part) {
        auto way = static_cast<float>(targetPower - startPower);
        // From 100 to 150, an eased part of 0.5 shows 125.
        SetText(std::llrint(Motion::EaseOut(part) * way + static_cast<float>(startPower)));
    };
    co_await Motion::PlayUnscaled(RollDuration, roll);
    SetText(targetPower);  // exactly, however large it is
    co_await UnscaledSeconds(HoldDuration);
    UIController::HidePage<UIPowerChangeTips>();
}

void UIPowerChangeTips::SetText(std::int64_t shownPower) {
    if (!txtDes) return;
    // The whole difference, not what is left to count: from 100 to 80 the label says -20 from
    // start to end.
    std::int64_t change = targetPower - startPower;
    txtDes->SetText(fmt::format("{} {} <color={}>{:+}</color>", LanguageTable::Get("ui-ItemInfo-Power"), shownPower,
                                change >= 0 ? "#33CC66" : "#FF4D4F", change));
}

bool UIPowerChangeTips::IsCurrentlyEquippedWeapon(const ItemData* item) {
    return item && WeaponQuickSlots::IsCarried(*item);
}

void UIPowerChangeTips::Init() {
    canvasGroup = &Object().GetOrAddComponent<CanvasGroup>();
    canvasGroup->SetAlpha(0);
    canvasGroup->SetInteractable(false);
    canvasGroup->SetBlocksHits(false);
}

void UIPowerChangeTips::PlayHideAnimation() {
    // A count that outlived its page would hide it again later, perhaps after it had been
    // reopened.
    counting.Stop();
    canvasGroup->SetAlpha(0);
}

}
