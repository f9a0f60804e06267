/*
 * Turns the hero's death into a timed choice between coming back and giving up. PlayShowAnimation
 * fills in the offers, locks them and starts routines that run side by side on unscaled time:
 * entrance, unlocking of buttons, countdown. The revive count is static and goes to the flow
 * controller with each attempt, so it outlives the page object until a run begins. The way out is
 * a revive by that controller or its fail panel, opened by the countdown or by giving up.
 */
#include "game/pages/results/UIGameOver.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/Attention.h"
#include "game/services/AudioController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGameOver)

namespace {

constexpr float CountdownSeconds = 10, PulseSeconds = 0.7f;
constexpr float UnlockSeconds = 0.45f;
constexpr float PopSeconds = 0.5f, SlideSeconds = 0.35f, LookSeconds = 0.2f, RiseSeconds = 0.45f;
constexpr float CloseDelay = 0.5f, CloseFadeSeconds = 0.5f;
constexpr float MaskSeconds = 0.5f, MaskAlpha = 0.7f;

// Comes up a little too far and settles.
float PopScale(float part) {
    // Given that Smooth runs from 0 to 1, both pieces meet at 1.1 when part is 0.7, and the second
    // ends at 1.
    return part < 0.7f ? 1.1f * Motion::Smooth(part / 0.7f) : 1.1f - 0.1f * Motion::Smooth((part - 0.7f) / 0.3f);
}

// One heartbeat: quickly up, slowly back.
float PulseScale(float part) {
    // Starts and ends at 1, so beats follow one another without a jump. The peak is 1.2 at part
    // 0.3; at 0.15 and again at 0.65 it is 1.15.
    if (part < 0.3f) return 1 + 0.2f * (1 - std::pow(1 - part / 0.3f, 2.0f));
    return 1.2f - 0.2f * std::pow((part - 0.3f) / 0.7f, 2.0f);
}

}

void UIGameOver::Init() {
    LevelController::RunBegan.Add(this, [](WorldData*) { ResetReviveCount(); });
    // Read before anything has moved: the entrance shifts both transforms, and a later showing
    // needs their true resting places as targets.
    revivePanelPlace = reviveTransform->AnchoredPosition();
    figurePlace = figure->AnchoredPosition();
    reviveBtn->Clicked.Add(this, &UIGameOver::OnReviveBtnClicked);
    freeReviveBtn->Clicked.Add(this, &UIGameOver::OnFreeReviveBtnClicked);
    adReviveBtn->Clicked.Add(this, &UIGameOver::OnAdReviveBtnClicked);
    waysOut = {continueButton, clossBtn->GetComponent<Button>()};
    for (const Ref<Button>& way : waysOut) way->Clicked.Add(this, &UIGameOver::OnGiveUpClicked);
}

void UIGameOver::PlayShowAnimation() {
    dotsBackground->ApplyParams();
    ShowOffers();
    SetOffersUsable(false);
    StartRoutine(UnlockOffers());
    StartRoutine(UnlockWaysOut());
    Sight::ForgetUntilPause(clossBtn->Object());  // below it lie the guns that he has just been tapping
    StartRoutine(ComeIn());
    StartRoutine(TakeHerPlace());
    StartRoutine(Motion::PlayUnscaled(MaskSeconds, [this](float part) { maskBGImage->SetAlpha(MaskAlpha * part); }));
    StartRoutine(CountDown());
    UIGamepadButton::EnableTag(UIGamepadButtonTag::GameOver);
    UIGamepadButton::DisableTag(UIGamepadButtonTag::Game);
}

void UIGameOver::PlayHideAnimation() {
    // Ends the countdown too, which would otherwise run on after a revive and open the fail panel.
    StopAllRoutines();
    AudioController::StopReviveSound();
}

// ---- what is offered ----

bool UIGameOver::IsFreeReviveOffered() const {
    // The limit comes first: once two revives are spent, even an unused first free one is no
    // longer offered.
    return reviveCountThisLevel < MaxRevivesPerLevel &&
           (flowController.IsFirstFreeReviveAvailable() || !RewardedAd::IsNeeded());
}

void UIGameOver::ShowOffers() {
    GameOverFlowState state = flowController.BuildState(reviveCountThisLevel);
    revivePriceText->SetText(LocalizedNumberFormatter::Format(state.RevivePrice));
    reviveTipsText->SetText(
        LanguageTable::Format("label_revive_hint", std::max(state.RemainingRevives, 0), MaxRevivesPerLevel));
    bool isFree = IsFreeReviveOffered();
    // The free button excludes the other two. At the limit it is hidden, so the paid pair stays in
    // view, grey and locked.
    freeReviveBtn->Object().SetActive(isFree);
    reviveBtn->Object().SetActive(!isFree);
    adReviveBtn->Object().SetActive(!isFree);
    bool isOver = state.RemainingRevives <= 0;
    continueButton->Object().SetActive(isOver);
    clossBtn->Object().SetActive(!isOver);
    // Without any revive left all colour goes.
    for (Button* button : {reviveBtn.Get(), adReviveBtn.Get()})
        for (Graphic* graphic : button->GetComponentsInChildren<Graphic>(Include::Inactive))
            graphic->SetSaturation(isOver ? 0 : 1);
}

// The last enemy may fall after her, by what was still in the air.
void UIGameOver::ShowWhatIsAtStake() {
    // CountDown calls this before each frame it waits for. A won room takes precedence over a
    // parcel, and the search includes inactive objects because the label may just have been
    // hidden.
    GameOverFlowState state = flowController.BuildState(reviveCountThisLevel);
    bool isWon = state.RemainingRevives > 0 && LevelController::IsLastRoomWon();
    parcelText->SetActive(isWon || state.IsParcelAtStake);
    parcelText->GetComponentInChildren<LocalizedRichText>(Include::Inactive)
        ->SetTextId(isWon ? "leave_won" : "win_for_parcel");
}

void UIGameOver::SetOffersUsable(bool isUsable) {
    for (Button* button : {reviveBtn.Get(), freeReviveBtn.Get(), adReviveBtn.Get()}) button->SetInteractable(isUsable);
}

Routine UIGameOver::UnlockOffers() {
    co_await UnscaledSeconds(UnlockSeconds);
    SetOffersUsable(reviveCountThisLevel < MaxRevivesPerLevel);
}

Routine UIGameOver::UnlockWaysOut() {
    for (const Ref<Button>& way : waysOut) way->SetInteractable(false);
    // 0.5 + 0.35 + 0.2 = 1.05 seconds: countdown popped up, panel slid in, and a moment to look at
    // it.
    co_await UnscaledSeconds(PopSeconds + SlideSeconds + LookSeconds);
    for (const Ref<Button>& way : waysOut) way->SetInteractable(true);
}

// ---- what moves ----

Routine UIGameOver::ComeIn() {
    // The offset is page and panel width together and shrinks with the fifth power: of 1600 units
    // only 50 are left at half time.
    float distance = GetComponent<RectTransform>()->Width() + reviveTransform->Width();
    auto movePanel = [this, distance](float part) {
        reviveTransform->SetAnchoredPosition(revivePanelPlace + Vector2{distance * std::pow(1 - part, 5.0f), 0});
    };
    // Put away before the first wait, or the panel would stand in place while the countdown pops
    // up.
    movePanel(0);
    clossBtn->SetAlpha(0);
    co_await Motion::PlayUnscaled(PopSeconds, [this](float part) {
        float scale = PopScale(part);
        countdownTransform->Object().SetLocalScale({scale, scale, 1});
    });
    co_await Motion::PlayUnscaled(SlideSeconds, movePanel);
    co_await UnscaledSeconds(CloseDelay);
    co_await Motion::PlayUnscaled(CloseFadeSeconds, [this](float part) { clossBtn->SetAlpha(part); });
}

// The figure of the page rises from where the hero lies in the room, and she is there no longer.
Routine UIGameOver::TakeHerPlace() {
    constexpr float lengthInRoom = 1.7f, lengthOnPage = 270;
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const Camera* camera = CameraController::MainCamera();
    if (!hero || !hero->Graphics() || !camera) co_return;
    auto placeOf = [&](Vector3 point) {
        Vector3 pixel = camera->WorldToScreen(point);
        return GetComponent<RectTransform>()->ScreenToLocal({pixel.x, pixel.y}, Canvas()->CurrentCamera());
    };
    std::optional<Vector2> start = placeOf(hero->Position());
    std::optional<Vector2> end = placeOf(hero->Position() + Vector3::Right * lengthInRoom);
    if (!start || !end) co_return;
    // Hidden only when both points are known; the early returns above leave her visible in the
    // room.
    hero->Graphics()->Object().SetActive(false);
    // How long 1.7 units of the room look on the page: if they cover 135 of its units, the figure
    // starts at 135 / 270, half its size.
    float startScale = (end->x - start->x) / lengthOnPage;
    co_await Motion::PlayUnscaled(RiseSeconds, [this, start = *start, startScale](float part) {
        float way = Motion::Smooth(part);
        figure->SetAnchoredPosition(Lerp(start, figurePlace, way));
        figure->Object().SetLocalScale(Lerp(startScale, 1, way));
    });
}

Routine UIGameOver::CountDown() {
    for (float passed = 0; passed < CountdownSeconds;) {
        ShowCountdown(passed / CountdownSeconds);
        ShowWhatIsAtStake();
        co_await NextFrame();
        if (!Attention::IsElsewhere()) passed += Time::UnscaledDelta();
    }
    // The loop ends without drawing its last step, so zero, the empty fill and resting hearts are
    // set here.
    ShowCountdown(1);
    // Whoever is watching an ad at this moment gets what it was for.
    co_await Until([this] { return !isAdOutstanding; });
    flowController.OpenFailPanel();
}

void UIGameOver::ShowCountdown(float part) {
    // Rounded up, the number is 10 at the start and still 1 after 9.5 seconds; 0 appears only at
    // the end.
    float elapsed = part * CountdownSeconds;
    countdownText->SetText(std::to_string(static_cast<int>(std::ceil(CountdownSeconds - elapsed))));
    countdownFillImage->SetFillAmount(1 - part);
    // At 1.0 seconds the second beat is 0.3 seconds old, which is part 0.43 and a scale of about
    // 1.19.
    float pulse = part < 1 ? PulseScale(std::fmod(elapsed, PulseSeconds) / PulseSeconds) : 1;
    for (const Ref<SceneObject>& heart : hearts) heart->SetLocalScale(pulse);
}

// ---- what the player decides ----

void UIGameOver::OnReviveBtnClicked() {
    // After a failure the state is built again to find the reason. Missing diamonds are mentioned
    // only while a revive remains, since otherwise more of them would not help.
    if (flowController.TryRevive(reviveCountThisLevel)) return;
    GameOverFlowState state = flowController.BuildState(reviveCountThisLevel);
    if (state.RemainingRevives > 0 && state.EffectiveDiamondBalance < state.RevivePrice)
        FloatTips::ShowNotEnough(CurrencyController::DiamondItemId);
    Log::Info("[UIGameOver] Revive failed: balance={}, price={}, reviveCount={}", state.EffectiveDiamondBalance,
              state.RevivePrice, reviveCountThisLevel);
}

void UIGameOver::OnFreeReviveBtnClicked() {
    // The button also shows where no advertisement is needed; without a first free revive it takes
    // the ad path.
    if (!flowController.TryReviveViaFirstFree(reviveCountThisLevel)) OnAdReviveBtnClicked();
}

void UIGameOver::OnAdReviveBtnClicked() {
    if (isAdOutstanding || reviveCountThisLevel >= MaxRevivesPerLevel) return;
    // Set before the call, so an answer given from inside it is not overwritten.
    isAdOutstanding = true;
    RewardedAd::Watch(
        [page = Ref(this)](bool isWatched) {
            if (page) page->OnAdEnded(isWatched);
        },
        EventAction::AdBattleRevive);
}

void UIGameOver::OnAdEnded(bool isWatched) {
    // Cleared after a failed ad as well, because CountDown waits for it before opening the fail
    // panel.
    isAdOutstanding = false;
    // It may come after the player has given up.
    if (isWatched && IsPageDisplayed()) flowController.TryReviveViaAd(reviveCountThisLevel);
}

void UIGameOver::OnGiveUpClicked() {
    if (AdsManager::StopWaiting()) flowController.OpenFailPanel();
}

}
