/*
 * Leads the player to the weapon section of the shop and lets one card's picture breathe after a
 * victory with a borrowed weapon. Flags and ids in LevelSave say what is due: two pending flags
 * ask for one scroll each, and the highlight flag with its slot asks for the breathing. The scroll
 * runs as a routine that starts the breathing at its end, so whoever ends the highlight has to
 * stop both. Clearing the lock also redraws the weapon cards, whose offer depends on the same ids.
 */
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The wave runs from -1 to 1, so the picture moves 8 up and down and its scale goes from 0.972 to
// 1.028 of the resting one.
constexpr float BreathePeriod = 1.35f, BreatheScale = 0.028f, BreatheHeight = 8;

LevelSave& Campaign() { return LevelSave::Get(); }

}

void ShoppingMenuFeatureController::ApplyTrialVictoryShopPresentationIfNeeded(ScrollView& scrollView) {
    LevelSave& campaign = Campaign();
    // Both flags are read and cleared in one step, so the scroll happens once and not at every
    // opening of the shop. The cleared state has to reach the save, hence the mark below.
    bool isVictory = std::exchange(campaign.TrialVictoryShopScrollPending, false);
    bool isCalled = std::exchange(campaign.ShopWeaponPurchaseScrollCenterPending, false);
    if (isVictory || isCalled) SaveController::MarkAsSaveIsRequired();
    // Slot 0 stands for no breathing; TryStartTrialVictoryBreatheForSubId turns it away.
    int breathingSlot = campaign.TrialVictoryHighlightActive ? campaign.TrialVictoryWeaponPurchaseSubId : 0;
    // With no scroll due, a highlight that still lasts is simply started again.
    if (!isVictory && !isCalled) return TryStartTrialVictoryBreatheForSubId(breathingSlot);
    scrolling.Stop();
    // A scroll asked for without a victory passes 0 and so starts no breathing. The older scroll
    // was stopped first, so two do not move the list at once.
    scrolling = StartRoutine(ScrollToWeaponsThenBreathe(scrollView, isVictory ? breathingSlot : 0));
}

Routine ShoppingMenuFeatureController::ScrollToWeaponsThenBreathe(ScrollView& scrollView, int breathingSlot) {
    // The list has its length only after it was laid out.
    co_await NextFrame();
    // The scroll view is held by reference over these frames and must live until the routine has
    // ended or was stopped.
    co_await NextFrame();
    ScrollToCenter(scrollView, *weapons.section);
    TryStartTrialVictoryBreatheForSubId(breathingSlot);
}

void ShoppingMenuFeatureController::ScrollToCenter(ScrollView& scrollView, const RectTransform& section) {
    const RectTransform& viewport = *scrollView.Viewport();
    // Both centres are measured in the viewport's own space. With the section at -300 and the
    // viewport's centre at -100, away is -200, and the content moves up by 200.
    float away = viewport.BoundsOf(section).Center().y - viewport.LocalRect().Center().y;
    scrollView.Content()->SetAnchoredPosition(scrollView.Content()->AnchoredPosition() - Vector2{0, away});
    // Ends any movement left from a swipe, which would carry the section away from the centre
    // again.
    scrollView.StopMovement();
}

// ---- the card breathes ----

void ShoppingMenuFeatureController::TryStartTrialVictoryBreatheForSubId(int slot) {
    // An invalid slot returns before StopBreathing, so a card that already breathes goes on.
    if (slot < 1 || slot > static_cast<int>(weapons.cards.size())) return;
    // Puts the former picture back to rest first. Otherwise, for the same card, the position taken
    // below would be one from the middle of the wave.
    StopBreathing();
    RectTransform& target = weapons.cards[slot - 1]->Picture();
    breathing = {&target, target.AnchoredPosition(), target.Object().LocalScale(), {}};
    breathing.routine = StartRoutine(Breathe());
}

Routine ShoppingMenuFeatureController::Breathe() {
    while (breathing.target) {
        // Unscaled time keeps the wave going when the game's time is slowed or halted. Each frame
        // starts from the resting values, so no error adds up.
        float wave = std::sin(Time::UnscaledNow() * 2 * Pi / BreathePeriod);
        breathing.target->SetAnchoredPosition(breathing.position + Vector2{0, BreatheHeight * wave});
        breathing.target->Object().SetLocalScale(breathing.scale * (1 + BreatheScale * wave));
        co_await NextFrame();
    }
}

void ShoppingMenuFeatureController::StopBreathing() {
    // The routine stops before the picture is put back, or it could move it once more. Without a
    // target there is nothing to restore, so a second call does no harm.
    breathing.routine.Stop();
    if (!breathing.target) return;
    breathing.target->SetAnchoredPosition(breathing.position);
    breathing.target->Object().SetLocalScale(breathing.scale);
    breathing.target = nullptr;
}

// ---- which weapon the card offers ----

void ShoppingMenuFeatureController::NotifyTrialVictoryHighlightEnded() {
    LevelSave& campaign = Campaign();
    // Marks the save only if the highlight was really on.
    if (std::exchange(campaign.TrialVictoryHighlightActive, false)) SaveController::MarkAsSaveIsRequired();
    if (auto* shop = Scenes::FindFirst<ShoppingMenuFeatureController>(Include::Inactive)) {
        // A scroll still under way would start the breathing when it arrives, so it is stopped as
        // well. Inactive shops are searched too, since the highlight may end while the page is
        // closed.
        shop->scrolling.Stop();
        shop->StopBreathing();
    }
}

void ShoppingMenuFeatureController::ClearTrialVictoryShopRewardLockAfterWeaponPurchase(int slot) {
    const LevelSave& campaign = Campaign();
    // Buying in another slot leaves the lock as it is.
    if (campaign.TrialVictoryRewardItemId > 0 && campaign.TrialVictoryWeaponPurchaseSubId == slot)
        ClearTrialVictoryLock();
}

void ShoppingMenuFeatureController::ClearTrialVictoryShopRewardLockForNewTryOut() {
    const LevelSave& campaign = Campaign();
    // Either id left over is enough here, unlike after a purchase, because a new trial has to
    // start with both at 0.
    if (campaign.TrialVictoryRewardItemId > 0 || campaign.TrialVictoryWeaponPurchaseSubId != 0) ClearTrialVictoryLock();
}

void ShoppingMenuFeatureController::ClearTrialVictoryLock() {
    LevelSave& campaign = Campaign();
    // The ids go first: RefreshWeaponPurchaseSection reads them at the end and would otherwise
    // draw the borrowed weapon again.
    campaign.TrialVictoryWeaponPurchaseSubId = 0;
    campaign.TrialVictoryRewardItemId = 0;
    NotifyTrialVictoryHighlightEnded();
    // Marked here as well, since the call above does so only when the highlight was on, while the
    // ids have changed in either case.
    SaveController::MarkAsSaveIsRequired();
    if (auto* shop = Scenes::FindFirst<ShoppingMenuFeatureController>(Include::Inactive))
        shop->RefreshWeaponPurchaseSection();
}

}
