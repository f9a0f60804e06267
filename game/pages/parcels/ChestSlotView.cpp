/*
 * Draws one parcel slot from what ChestSlotController says about it. Refresh works out a single
 * state and switches every sign on or off to match, so it can be called at any time and needs no
 * knowledge of what was shown before. Nothing here counts down: the remaining time moves on only
 * with further calls of Refresh. Only the ready state has movement of its own, a pulsing sign and
 * a shine passing over it, which ShowReady starts and stops.
 */
#include "game/pages/parcels/ChestSlotView.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/cards/PriceTag.h"
#include "game/pages/parcels/ChestTimeText.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestSlotView)

void ChestSlotView::Refresh(int slotIndex) {
    int chestItemId = ChestSlotController::GetChestItemId(slotIndex);
    // The states below exclude each other, since each one rules out those before it. An arriving
    // parcel counts as absent in all of them.
    bool isSeen = chestItemId > 0 && !arriving;
    bool isReady = isSeen && ChestSlotController::IsReady(slotIndex);
    bool isOpening = isSeen && !isReady && ChestSlotController::IsOpening(slotIndex);
    bool isForSale = isSeen && !isReady && !isOpening && ChestSlotController::HasActiveOpeningSlot(slotIndex);

    emptyPlace->SetActive(!isSeen);
    tapArea->SetEnabled(isSeen);
    icon->Object().SetActive(isSeen);
    if (isSeen) icon->SetSprite(ChestLootVisualHelper::ResolveLootChestIcon(nullptr, chestItemId));
    ShowReady(isReady);

    bool canStart = isSeen && !isReady && !isOpening && !isForSale;
    startSign->SetActive(canStart);
    if (canStart) ShowDuration(slotIndex);
    timeSign->SetActive(isOpening);
    if (isOpening) timeText->SetText(ChestTimeText::FormatTime(ChestSlotController::GetRemainingSeconds(slotIndex)));
    priceSign->SetActive(isForSale);
    if (isForSale) ShowPrice(slotIndex);
}

void ChestSlotView::ShowDuration(int slotIndex) {
    float seconds = ChestSlotController::GetEffectiveOpenDurationSeconds(slotIndex);
    startText->SetText(LanguageTable::Format("chest-open-duration", ChestTimeText::FormatDurationShort(seconds)));
}

void ChestSlotView::ShowPrice(int slotIndex) {
    int price = ChestSlotController::GetSkipCost(slotIndex);
    std::string picture = PriceTag::PictureOf(ChestSlotController::GetSkipItemId(slotIndex));
    // With a price the icon is the item to pay with. At price 0 it is the advertisement picture,
    // or hidden if no advertisement is needed.
    priceIcon->Object().SetActive(price > 0 || RewardedAd::IsNeeded());
    priceIcon->SetSprite(Resources::Load<Sprite>(price > 0 ? picture : PriceTag::AdPicture));
    priceText->SetText(price > 0 ? LanguageTable::Format("chest-open-cost", price)
                                 : LanguageTable::Get("ui_battle_open"));
}

// ---- a ready parcel asks to be opened ----

void ChestSlotView::ShowReady(bool isReady) {
    readyBackground->SetActive(isReady);
    openSign->Object().SetActive(isReady);
    if (!isReady) {
        sweeping.Stop();
        pulsing.Stop();
    } else if (!pulsing.IsRunning() && IsActiveAndEnabled()) {
        sweeping = StartRoutine(Sweep());
        pulsing = StartRoutine(Pulse());
    }
}

// Whatever moved has stopped somewhere.
void ChestSlotView::OnDisabled() {
    openSign->Object().SetLocalScale(1);
    icon->Object().SetLocalScale(1);
}

Routine ChestSlotView::Pulse() {
    // Swings between 0.9 and 1.1, about once a second. Phase 0 gives 0.9 + 0.2 / 2 = 1, so it
    // begins at the usual size without a jump.
    constexpr float Speed = 6, Smallest = 0.9f, Range = 0.2f;
    for (float phase = 0;; phase += Speed * Time::UnscaledDelta()) {
        openSign->Object().SetLocalScale(Smallest + Range * (std::sin(phase) + 1) / 2);
        co_await NextFrame();
    }
}

// Two passes close together, then a long rest: one round takes 4.25 seconds.
Routine ChestSlotView::Sweep() {
    while (true) {
        co_await MoveShine(0.5f);
        co_await UnscaledSeconds(0.35f);
        co_await MoveShine(0.6f);
        co_await UnscaledSeconds(2.8f);
    }
}

Routine ChestSlotView::MoveShine(float seconds) {
    // Half of both widths together puts the shine just beyond the edge. With a sign of 200 and a
    // shine of 40 it runs from 120 to -120, right to left.
    float way = (openSign->Width() + shine->Width()) / 2;
    return Motion::PlayUnscaled(seconds, [this, way](float part) {
        shine->SetAnchoredPosition({way * (1 - 2 * Motion::Smooth(part)), 0});
    });
}

}
