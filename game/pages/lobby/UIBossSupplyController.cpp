/*
 * Runs the boss's visit to the lobby as a state machine with one routine in charge at a time.
 * OnFrame starts Visit once a visit is due and the menu is free; the button slides in, waits out
 * its seconds and leaves unless it is tapped. A tap trades the countdown for the panel, whose two
 * ways to claim meet again in OnClaimed. What takes over from a live routine stops running first,
 * so that two never move the same control. Every visit ends in EnterWaitingNextSpawn, which hides
 * all of it and settles the next one.
 */
#include "game/pages/lobby/UIBossSupplyController.h"

#include <fmt/format.h>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/progression/BossSupplyService.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIBossSupplyController)

namespace {

constexpr float SupplyBtnSlideDuration = 0.4f, SupplyBtnSlideOutDuration = 0.3f;
constexpr float BossIconJellyGrowDuration = 0.27f, BossIconJellySettleDuration = 0.18f, JellyOvershoot = 1.15f;
constexpr float BossIconExpireGrowDuration = 0.15f, BossIconExpireShrinkDuration = 0.2f, ExpireOvershootScale = 1.2f;
constexpr float PanelMaskFadeDuration = 0.12f, PanelSlideDuration = 0.22f, PanelSlideOutDuration = 0.176f;
constexpr float PanelClaimAutoCloseDelay = 0.6f;
constexpr float SlideOffscreenSafetyPad = 60;
constexpr int RewardFlyIconCount = 48;
constexpr float CoinExtraTargetOffsetX = -100;
constexpr std::string_view BonusText = "<color=#89E152>{}</color>";

// Slow at first, then faster: half the time covers only an eighth of the way. It is used for what
// leaves.
float EaseIn(float part) { return part * part * part; }

// Between its place and beyond the right edge of the screen.
Routine Slide(RectTransform& rect, Vector2 place, float seconds, float from, float to, float (*ease)(float)) {
    // from and to are shares of this way: 0 is the place itself, 1 is out of sight. A button 240
    // wide starts 300 to the right of its place. The width is read once, when the slide starts.
    Vector2 way{rect.Width() + SlideOffscreenSafetyPad, 0};
    auto step = [&rect, place, way, from, to, ease](float part) {
        rect.SetAnchoredPosition(place + way * Lerp(from, to, ease(part)));
    };
    co_await Motion::PlayUnscaled(seconds, step);
}

// The scales are absolute, not factors of the current one. Calls in a row must start where the
// last one ended, or the picture jumps.
Routine Grow(RectTransform& rect, float seconds, float from, float to, float (*ease)(float)) {
    auto step = [&rect, from, to, ease](float part) { rect.Object().SetLocalScale(Lerp(from, to, ease(part))); };
    co_await Motion::PlayUnscaled(seconds, step);
}

// With an unknown item or a missing icon the image keeps the sprite it had.
void ShowItem(Image& image, int itemId) {
    const ItemTableRow* item = ItemTable::Get(itemId);
    if (Sprite* icon = item ? Resources::Load<Sprite>(item->Icon) : nullptr) image.SetSprite(icon);
}

std::string Percent(int claims) { return std::to_string(BossSupplyService::GetThisClaimDisplayPercent(claims)) + "%"; }

}

void UIBossSupplyController::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    // Both places are taken here, before anything has slid. Read later, they could be a position
    // beyond the edge, and every slide would then end in the wrong spot.
    buttonPlace = RectTransform::Of(supplyBtn->Object())->AnchoredPosition();
    panelPlace = supplyPanle->AnchoredPosition();
    supplyBtn->Clicked.Add(this, &UIBossSupplyController::OnSupplyBtnClicked);
    receiveAward->Clicked.Add(this, &UIBossSupplyController::OnReceiveAdClicked);
    receiveAward01->Clicked.Add(this, &UIBossSupplyController::OnReceiveCostClicked);
    closeButton->Clicked.Add(this, &UIBossSupplyController::OnPanelCloseClicked);
    maskButton->Clicked.Add(this, &UIBossSupplyController::OnPanelCloseClicked);
}

// ---- he comes and goes ----

void UIBossSupplyController::EnterWaitingNextSpawn() {
    // The routine stopped here may be the very one that calls, so routines do this as their last
    // step.
    running.Stop();
    supplyBtn->Object().SetActive(false);
    supply->SetActive(false);
    state = ControllerState::WaitingNextSpawn;
    BossSupplyService::SettleNextVisit(BossSupplyService::GetSpawnIntervalSeconds());
}

void UIBossSupplyController::Suspend() {
    // While already waiting nothing happens. Otherwise each hiding of the menu would settle the
    // interval anew and push the next visit further away.
    if (state != ControllerState::WaitingNextSpawn) EnterWaitingNextSpawn();
}

void UIBossSupplyController::OnMenuHidden() {
    // Has to be read before Suspend, which resets the state. Suspend settles the full interval,
    // and the 0 afterwards replaces it. A visit with its panel open, or one already leaving, does
    // not get this and waits the full interval.
    bool isWaiting = state == ControllerState::Spawning || state == ControllerState::Active;
    Suspend();
    if (isWaiting) BossSupplyService::SettleNextVisit(0);
}

void UIBossSupplyController::OnFrame() {
    if (state != ControllerState::WaitingNextSpawn) {
        // Going to another tab ends the visit with the full interval, even with the panel open,
        // unlike hiding the whole menu.
        if (!Menu().IsMainTabSelected()) Suspend();
        return;
    }
    // A visit that is due stays due while the menu is busy or a later check fails; it is simply
    // asked again in the next frame.
    if (!BossSupplyService::IsVisitDue() || !Menu().IsFree()) return;
    if (!FunctionUnlockGate::IsUnlocked(FunctionUnlockFeature::GameplayBossSupply)) return;
    // The money row is used without a check once the panel opens, so no visit may start without
    // one.
    if (BossSupplyService::IsDailyLimitReached() || !BossSupplyService::GetCurrentMoneyRow()) return;
    running = StartRoutine(Visit());
}

Routine UIBossSupplyController::Visit() {
    state = ControllerState::Spawning;
    // Set here and not in Stay, because Stay is entered a second time after the panel was closed.
    // With 30 seconds and a tap after 12, he stays 18 more. Sliding in costs none of them.
    secondsLeft = BossSupplyService::GetEventLifetimeSeconds();
    co_await SlideIn();
    co_await Stay();
}

Routine UIBossSupplyController::Stay() {
    state = ControllerState::Active;
    // Unscaled time, so a changed game speed does not lengthen or shorten the visit.
    for (; secondsLeft > 0; secondsLeft -= Time::UnscaledDelta()) co_await NextFrame();
    // From here on a tap is ignored, since the button only reacts while Active.
    state = ControllerState::Expiring;
    co_await ShrinkAway();
    co_await SlideOut();
    EnterWaitingNextSpawn();
}

Routine UIBossSupplyController::SlideIn() {
    AudioController::PlaySound(AudioController::AudioClips().coinAppear);
    // The last visit may have left the icon at full size. At zero the button comes in without him,
    // and he pops up afterwards: to 1.15, then back to 1.
    bossSupplyIcon->Object().SetLocalScale(0);
    supplyBtn->Object().SetActive(true);
    RectTransform& button = *RectTransform::Of(supplyBtn->Object());
    co_await Slide(button, buttonPlace, SupplyBtnSlideDuration, 1, 0, &Motion::EaseOut);
    co_await Grow(*bossSupplyIcon, BossIconJellyGrowDuration, 0, JellyOvershoot, &Motion::EaseOut);
    co_await Grow(*bossSupplyIcon, BossIconJellySettleDuration, JellyOvershoot, 1, &Motion::EaseOut);
}

Routine UIBossSupplyController::ShrinkAway() {
    co_await Grow(*bossSupplyIcon, BossIconExpireGrowDuration, 1, ExpireOvershootScale, &Motion::EaseOut);
    co_await Grow(*bossSupplyIcon, BossIconExpireShrinkDuration, ExpireOvershootScale, 0, &EaseIn);
}

Routine UIBossSupplyController::SlideOut() {
    RectTransform& button = *RectTransform::Of(supplyBtn->Object());
    co_await Slide(button, buttonPlace, SupplyBtnSlideOutDuration, 0, 1, &EaseIn);
}

// ---- the panel ----

void UIBossSupplyController::OnSupplyBtnClicked() {
    // He can't be tapped while he slides in or leaves.
    if (state != ControllerState::Active) return;
    AudioController::PlayPanelOpenSoundForced();
    // This stops the countdown in Stay; secondsLeft keeps its value for WaitOn.
    running.Stop();
    state = ControllerState::PanelOpen;
    ApplyPanelDataBindings();
    SetReceiveButtonsInteractable(true);
    running = StartRoutine(OpenPanel());
}

void UIBossSupplyController::ApplyPanelDataBindings() {
    // The count is read after the daily reset, so on a new day the panel doesn't promise
    // yesterday's bonus.
    int claimed = BossSupplyService::GetSaveAndApplyDailyReset().DailyClaimCount;
    const BossMoneyTableRow& row = *BossSupplyService::GetCurrentMoneyRow();
    // Only what exceeds the base amount is bonus. With a base of 100 and a next reward of 120 the
    // text reads 100+20, the +20 in colour; without a bonus it is just 100.
    int bonus = BossSupplyService::CalculateNextRewardAmount(row.BaseAmount, claimed) - row.BaseAmount;
    std::string amount = LocalizedNumberFormatter::Format(row.BaseAmount);
    if (bonus > 0) amount += fmt::format(BonusText, "+" + LocalizedNumberFormatter::Format(bonus));
    countText->SetText(amount);
    ShowItem(*rewardIcon, row.ItemId);

    // Below the cap the text names the percentage of one claim more, as a prospect: after 2 claims
    // that for 3. At the cap it names the one already reached.
    bool isCapped = BossSupplyService::IsNextRewardGrowthCapped(claimed);
    tipsText->SetText(
        isCapped ? LanguageTable::Format("ui_BossSupply_TipsCap", fmt::format(BonusText, "+" + Percent(claimed)))
                 : LanguageTable::Format("ui_BossSupply_Tips", fmt::format(BonusText, Percent(claimed + 1))));

    receiveAward01->Object().SetActive(RewardedAd::IsNeeded());
    auto [costItem, cost] = BossSupplyService::GetInstantClaimCost();
    ShowItem(*costIcon, costItem);
    costText->SetText(cost > 0 ? LocalizedNumberFormatter::Format(cost) : "");
}

Routine UIBossSupplyController::OpenPanel() {
    mask->SetAlpha(0);
    // Panel and mask are put out of sight before the object is switched on, so that neither
    // flashes up at its final look.
    supplyPanle->SetAnchoredPosition(panelPlace + Vector2{supplyPanle->Width() + SlideOffscreenSafetyPad, 0});
    supply->SetActive(true);
    auto fade = [this](float part) { mask->SetAlpha(part); };
    co_await Motion::PlayUnscaled(PanelMaskFadeDuration, fade);
    co_await Slide(*supplyPanle, panelPlace, PanelSlideDuration, 1, 0, &Motion::EaseOut);
}

// Both go together, so that nobody can pay while the advertisement for the same reward is still
// running.
void UIBossSupplyController::SetReceiveButtonsInteractable(bool isInteractable) {
    receiveAward->SetInteractable(isInteractable);
    receiveAward01->SetInteractable(isInteractable);
}

// There must be room before anything is watched or paid.
void UIBossSupplyController::OnReceiveAdClicked() {
    if (state != ControllerState::PanelOpen) return;
    if (!InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    SetReceiveButtonsInteractable(false);
    // Who has watched it is paid, wherever he is by then.
    RewardedAd::Watch(
        [self = Ref(this)](bool isWatched) {
            int amount = isWatched ? BossSupplyService::GrantRewardAndAdvance() : 0;
            if (self) self->OnClaimed(amount);
        },
        EventAction::AdAdventureBossMoney);
}

void UIBossSupplyController::OnReceiveCostClicked() {
    if (state != ControllerState::PanelOpen) return;
    if (!InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    // Payment comes after the check for room and before the grant: a full inventory costs nothing,
    // and a failed payment grants nothing.
    if (!BossSupplyService::TrySpendInstantClaimCost())
        return FloatTips::Show(LanguageTable::Get("ui_NotEnoughDiamonds", "钻石不足"));
    OnClaimed(BossSupplyService::GrantRewardAndAdvance());
}

void UIBossSupplyController::OnClaimed(int amount) {
    // Nothing was granted, for example because the advertisement was broken off. The panel stays
    // and both ways can be tried again.
    if (amount <= 0) return SetReceiveButtonsInteractable(true);
    FloatTips::Show(LanguageTable::Get("text_shop_claimed"));
    // An advertisement may end after the panel was left. The reward is already booked then, and
    // only the message is shown. Granting also shuts both claim handlers, so one panel pays once.
    if (state != ControllerState::PanelOpen) return;
    state = ControllerState::Granting;
    int itemId = BossSupplyService::GetCurrentMoneyRow()->ItemId;
    bool isCoins = itemId == CurrencyController::CoinItemId, isDiamonds = itemId == CurrencyController::DiamondItemId;
    const MD_AudioClips& clips = AudioController::AudioClips();
    AudioController::PlaySound(isCoins || isDiamonds ? clips.coinAppear : clips.groundItemPickUp);
    Menu().Area<MainMenuRewardFly>()->PlayExternalRewardFlyAnimation(
        {.start = &rewardIcon->Transform(),
         .itemId = itemId,
         .icon = rewardIcon->CurrentSprite(),
         .iconCount = RewardFlyIconCount,
         .targetOffset = {isCoins ? CoinExtraTargetOffsetX : 0, 0}});
    running.Stop();
    // The claim may come while OpenPanel is still sliding. With that routine stopped, the panel
    // would stay halfway.
    supplyPanle->SetAnchoredPosition(panelPlace);
    running = StartRoutine(CloseAfterClaim());
}

Routine UIBossSupplyController::CloseAfterClaim() {
    // The close button works during this pause as well and then takes over from this routine.
    co_await UnscaledSeconds(PanelClaimAutoCloseDelay);
    co_await LeaveWithoutIt();
}

void UIBossSupplyController::OnPanelCloseClicked() {
    if (state != ControllerState::PanelOpen && state != ControllerState::Granting) return;
    // If waiting for the advertisement can't be stopped, the panel stays open.
    if (!AdsManager::StopWaiting()) return;
    // Read before the state changes. Expiring blocks further claims and a second closing while the
    // panel slides out.
    bool isTaken = state == ControllerState::Granting;
    state = ControllerState::Expiring;
    running.Stop();
    running = StartRoutine(isTaken ? LeaveWithoutIt() : WaitOn());
}

Routine UIBossSupplyController::LeaveWithoutIt() {
    // Also the way out after a claim. The icon does not shrink here; the button leaves with him on
    // it.
    co_await ClosePanel();
    co_await SlideOut();
    EnterWaitingNextSpawn();
}

// Nobody loses it by looking what is in it.
Routine UIBossSupplyController::WaitOn() {
    // Stay sets Active again, so he can be tapped once more, and counts on from the seconds left
    // at the tap.
    co_await ClosePanel();
    co_await Stay();
}

Routine UIBossSupplyController::ClosePanel() {
    co_await Slide(*supplyPanle, panelPlace, PanelSlideOutDuration, 0, 1, &EaseIn);
    auto fade = [this](float part) { mask->SetAlpha(1 - part); };
    co_await Motion::PlayUnscaled(PanelMaskFadeDuration, fade);
    // Switched off last: until then the panel counts as covering the menu, and guides keep
    // waiting.
    supply->SetActive(false);
}

}
