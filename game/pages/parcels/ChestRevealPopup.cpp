/*
 * Shows the opening of a parcel as the flow controller's view: taps and buttons call the flow, and
 * Apply draws the model it hands back, as closed parcel, single card or summary. Three routine
 * handles keep the steps apart: popping for the card's movement, waiting for the pause after the
 * last card, offering for the buttons under the summary. Each is stopped before something else
 * takes over, since a leftover routine would act on the next stage or even the next parcel. Taking
 * the rewards ends in one handler, whether they were doubled or not.
 */
#include "game/pages/parcels/ChestRevealPopup.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Sight.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestRevealPopup)

namespace {

// Where the parcel stands while cards come out of it, and above all of them at the end.
constexpr Vector2 RevealPlace{0, -350}, SummaryPlace{0, 540};
constexpr float SummaryScale = 0.55f;

}

void ChestRevealPopup::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    tapArea->Clicked.Add(this, &ChestRevealPopup::OnChestLotteryTapped);
    receiveButton->Clicked.Add(this, &ChestRevealPopup::OnChestLotteryReceiveClicked);
    claimButton->Clicked.Add(this, &ChestRevealPopup::OnChestLotteryClaimClicked);
    // Confirm stands alone after doubling, yet takes the rewards the same way as the receive
    // button.
    confirmButton->Clicked.Add(this, &ChestRevealPopup::OnChestLotteryReceiveClicked);
}

// Opened on the victory page, or left open when the game ended.
void ChestRevealPopup::OnMenuShown() {
    if (!flow.IsActive()) flow.ContinueOpen();
}

// The object must be switched on before the stages are drawn, since they start routines on it.
// With no card revealed yet, the parcel is still closed.
void ChestRevealPopup::Apply(const ChestOpenRewardFlowModel& model) {
    Object().SetActive(model.IsVisible);
    if (!model.IsVisible) return;
    if (model.Stage == ChestOpenFlowStage::Summary) ShowSummary(model);
    else if (model.CurrentRevealReward()) ShowReward(model);
    else ShowClosedParcel(model.ChestItemId);
}

void ChestRevealPopup::ShowStage(ChestOpenFlowStage shown) {
    baseRoot->SetActive(shown == ChestOpenFlowStage::BaseReveal);
    summaryRoot->SetActive(shown == ChestOpenFlowStage::Summary);
    tapArea->SetInteractable(shown == ChestOpenFlowStage::BaseReveal);
}

// ---- one card after the other ----

void ChestRevealPopup::ShowClosedParcel(int chestItemId) {
    AdsManager::StopWaiting();  // what it brings would take the place of this one
    // Buttons still on their way for the parcel before would otherwise appear over this one.
    offering.Stop();
    ShowStage(ChestOpenFlowStage::BaseReveal);
    const ChestInfoTableRow* info = ChestInfoTable::GetByChestItemId(chestItemId);
    titleText->SetText(LanguageTable::Get(info ? info->ChestName : "label_rewards"));
    rewardCard->Object().Parent()->SetActive(false);
    sparks->SetAlpha(0);
    hint->SetActive(true);
    hintText->SetTextId("label_tap_to_open");
    // An earlier summary has left the stand small and high up.
    PlaceParcel(0);
    parcel->FallIn(ChestLootVisualHelper::ResolveLootChestIcon(nullptr, chestItemId),
                   ChestLootVisualHelper::ResolveLootChestOpenIcon(nullptr, chestItemId));
}

void ChestRevealPopup::ShowReward(const ChestOpenRewardFlowModel& model) {
    // RevealIndex is 1 with the first card, which bursts the parcel open; later cards only make it
    // hop.
    if (model.RevealIndex == 1) parcel->BurstOpen();
    else parcel->Hop();
    AudioController::PlaySound(AudioController::AudioClips().cardDraw);
    rewardCard->Object().Parent()->SetActive(true);
    RewardSummary::Fill(*rewardCard, *model.CurrentRevealReward());
    popping.Stop();
    popping = StartRoutine(PopCard());
    hint->SetActive(!model.WaitingForSummaryTransition);
    hintText->SetTextId("label_next_card");
    // After the last card the summary comes by itself, unless a tap brings it sooner.
    if (model.WaitingForSummaryTransition) waiting = StartRoutine(GoOnToSummary());
}

// Scales the card's parent from almost nothing to beyond full size, then settles it at 1. The
// second part slows towards its end: halfway, 0.5 * 1.5 = 0.75 of the way is done and the scale is
// 1.125.
Routine ChestRevealPopup::PopCard() {
    constexpr float StartScale = 0.08f, PeakScale = 1.5f;
    SceneObject& card = *rewardCard->Object().Parent();
    co_await Motion::Play(0.18f, [&](float part) {
        card.SetLocalScale(Lerp(StartScale, PeakScale, Motion::EaseOutBack(part)));
        sparks->SetAlpha(part);
        sparks->Object().SetLocalScale(Lerp(0.6f, 1, Motion::EaseOut(part)));
    });
    co_await Motion::Play(0.1f, [&](float part) { card.SetLocalScale(Lerp(PeakScale, 1, part * (2 - part))); });
}

Routine ChestRevealPopup::GoOnToSummary() {
    constexpr float SecondsToSeeTheLastCard = 1.5f;
    co_await Seconds(SecondsToSeeTheLastCard);
    flow.ShowSummary();
}

void ChestRevealPopup::OnChestLotteryTapped() {
    if (!flow.Model().WaitingForSummaryTransition) return void(flow.RevealNext());
    // The tap replaces the pause. Left running, the pause would ask for the summary a second time.
    waiting.Stop();
    flow.ShowSummary();
}

// ---- all together ----

void ChestRevealPopup::ShowSummary(const ChestOpenRewardFlowModel& model) {
    ShowStage(ChestOpenFlowStage::Summary);
    titleText->SetText(LanguageTable::Get("label_rewards"));
    StartRoutine(Motion::Play(0.25f, [this](float part) { PlaceParcel(Motion::EaseOut(part)); }));
    summary->Show(model.Rewards);
    offering.Stop();
    offering = StartRoutine(OfferRewards(model.IsDoubled));
}

// Hides all buttons, waits for the list, then fades in those that fit: confirm alone if already
// doubled, receive with claim above it if an advertisement is needed, otherwise claim alone in the
// usual place.
Routine ChestRevealPopup::OfferRewards(bool isDoubled) {
    for (const Ref<Button>& button : {receiveButton, claimButton, confirmButton}) button->Object().SetActive(false);
    co_await summary->UntilAllAreSeen();
    if (isDoubled) co_return co_await FadeIn(*confirmButton);
    // Nobody who may have twice as much takes it once.
    bool hasChoice = RewardedAd::IsNeeded();
    constexpr float AboveUsual = 205;
    // Measured at the receive button, which is never moved here, so repeated calls don't push the
    // claim button higher and higher.
    Vector2 usual = RectTransform::Of(receiveButton->Object())->AnchoredPosition();
    RectTransform::Of(claimButton->Object())->SetAnchoredPosition(usual + Vector2{0, hasChoice ? AboveUsual : 0});
    claimButton->GetComponent<ImageSwitcher>()->SetIndex(!hasChoice);
    // An earlier claim may have left both switched off.
    receiveButton->SetInteractable(true);
    claimButton->SetInteractable(true);
    if (hasChoice) {
        // Not awaited, so that both buttons fade in together.
        StartRoutine(FadeIn(*receiveButton));
        Sight::ForgetUntilPause(claimButton->Object());  // whoever taps from card to card asks for no advertisement
    }
    co_await FadeIn(*claimButton);
}

Routine ChestRevealPopup::FadeIn(Button& button) {
    constexpr float Seconds = 0.22f;
    auto& group = button.Object().GetOrAddComponent<CanvasGroup>();
    // Clear before it is switched on, or the button would flash up at full strength for a moment.
    group.SetAlpha(0);
    button.Object().SetActive(true);
    co_await Motion::PlayUnscaled(Seconds, [&](float part) { group.SetAlpha(Motion::Smooth(part)); });
}

// 0 is the place for revealing, 1 that of the summary. Halfway the stand is at height 95 with
// scale 0.775, and the light goes along without shrinking.
void ChestRevealPopup::PlaceParcel(float wayToSummary) {
    Vector2 place = Lerp(RevealPlace, SummaryPlace, wayToSummary);
    light->SetAnchoredPosition(place);
    parcelStand->SetAnchoredPosition(place);
    parcelStand->Object().SetLocalScale(Lerp(1, SummaryScale, wayToSummary));
}

void ChestRevealPopup::OnChestLotteryReceiveClicked() {
    if (!AdsManager::StopWaiting()) return;
    // Copied before Receive, so that the flight doesn't depend on what the flow keeps afterwards.
    std::vector<ChestOpenRewardEntryModel> rewards = flow.Model().Rewards;
    if (!flow.Receive()) return;
    Menu().RefreshDisplayValues();
    if (auto* fly = Menu().Area<MainMenuRewardFly>()) summary->FlyAway(*fly, rewards);
}

void ChestRevealPopup::OnChestLotteryClaimClicked() {
    // Off at once, so a second tap can't ask again. It comes back on if the claim is refused or
    // the advertisement isn't watched to the end.
    claimButton->SetInteractable(false);
    // The answer may come after the popup is gone, so the Ref is tested first.
    auto tell = [popup = Ref<ChestRevealPopup>(this)](bool isWatched) {
        if (popup) popup->OnAdFinished(isWatched);
    };
    if (!flow.ClaimWithAd(tell, false)) claimButton->SetInteractable(true);
}

void ChestRevealPopup::OnAdFinished(bool isWatched) {
    if (!isWatched) return claimButton->SetInteractable(true);
    offering.Stop();
    offering = StartRoutine(OfferDoubled());
}

// Receive is blocked while the list is doubling. Afterwards confirm replaces both buttons, as it
// does when OfferRewards finds the rewards already doubled.
Routine ChestRevealPopup::OfferDoubled() {
    receiveButton->SetInteractable(false);
    co_await summary->Double(flow.Model().Rewards);
    receiveButton->Object().SetActive(false);
    claimButton->Object().SetActive(false);
    co_await FadeIn(*confirmButton);
}

}
