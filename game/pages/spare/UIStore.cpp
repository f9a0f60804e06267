/*
 * Matches the children of the layout with the diamond discount rows once, in Init, and keeps the
 * rects that FitContent and ScaleOffers walk later, so Init has to run first. Each showing then
 * sizes the column to its active offers and lets them pop in one after the other. UIController is
 * told that the page has opened when that routine has run to its end, not when it starts.
 */
#include "game/pages/spare/UIStore.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/shop/ShopCard.h"
#include "game/pages/shop/ShopCheckout.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIStore)

namespace {

constexpr float RoomBelowOffers = 300;
constexpr float PopSeconds = 0.3f, OfferStagger = 0.05f, CloseDelay = 0.2f;

// Quick at first.
float CircOut(float part) { return std::sqrt(1 - (1 - part) * (1 - part)); }

}

void UIStore::Init() {
    closeButton->Clicked.Add(this, &UIStore::Hide);
    int order = 0;
    for (SceneObject* offer : layout->Object().Children()) {
        offersTransforms.push_back(RectTransform::Of(*offer));
        // Orders count from 1, and a child without a row or card still uses up its number: the
        // third child gets order 3 even when the second is switched off.
        const ShopItemConfigRow* row = ShopItemConfigTable::GetByShopAndOrder(ShopId::DiamondDiscount, ++order);
        auto* card = offer->GetComponent<ShopCard>();
        offer->SetActive(row && card);
        if (!row || !card) continue;
        card->ApplyReward(*row);
        card->Price().Show(row->Price());
        // Keeps the order and not the row, which Buy looks up afresh at the click.
        card->BuyButton().Clicked.Add(this, [order] { Buy(order); });
    }
}

void UIStore::Buy(int order) {
    if (const auto* row = ShopItemConfigTable::GetByShopAndOrder(ShopId::DiamondDiscount, order))
        ShopCheckout::TryBuy({.item = row->Goods()}, row->Price());
}

void UIStore::PlayShowAnimation() {
    Arrive();
    FitContent();
    StartRoutine(PopInOffers());
}

void UIStore::PlayHideAnimation() {
    // Also ends a pop-in that is still running, so that OnPageOpened isn't called for a page on
    // its way out.
    StopAllRoutines();
    Leave();
}

void UIStore::FitContent() {
    float height = layout->Padding().top + layout->Padding().bottom + RoomBelowOffers;
    for (const Ref<RectTransform>& offer : offersTransforms)
        if (offer->Object().IsActiveSelf()) height += offer->Height() + layout->Spacing();
    layout->Transform().SetHeight(height);
    layout->Transform().SetAnchoredPosition({});
}

Routine UIStore::PopInOffers() {
    // Long enough for whichever starts last. Eight children give 0.3 + max(0.2, 0.4) = 0.7
    // seconds, and two give 0.5, where the close button decides.
    float seconds = PopSeconds + std::max(CloseDelay, OfferStagger * static_cast<float>(offersTransforms.size()));
    co_await Motion::PlayUnscaled(seconds, [=, this](float part) { ScaleOffers(seconds * part); });
    UIController::OnPageOpened(this);
}

void UIStore::ScaleOffers(float seconds) {
    float delay = 0;
    for (const Ref<RectTransform>& offer : offersTransforms) {
        // A hidden offer adds no delay, so the visible ones follow each other without a gap.
        if (!offer->Object().IsActiveSelf()) continue;
        offer->Object().SetLocalScale(CircOut(Clamp01((seconds - delay) / PopSeconds)));
        delay += OfferStagger;
    }
    closeButton->Object().SetLocalScale(Motion::EaseOutBack(Clamp01((seconds - CloseDelay) / PopSeconds)));
}

void UIStore::Hide() {
    UIController::HidePage<UIStore>([] { UIController::ShowPage<UIMainMenu>(); });
}

}
