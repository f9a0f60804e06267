/*
 * Writes the current general power into a label and fades the whole indicator in and out. Balance
 * updates arrive through UpdateText, which either sets the number at once or leaves that to
 * PointOut. The handles fade and pointing keep the two kinds of routine apart, so a new number
 * doesn't disturb a fade.
 */
#include "game/pages/spare/sidemenu/UIGeneralPowerIndicator.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/world/level/BalanceController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGeneralPowerIndicator)

namespace {

constexpr float FadeSeconds = 0.3f;
constexpr float PointDelay = 0.5f, PushSeconds = 0.4f, PushHeight = 0.3f;

}

void UIGeneralPowerIndicator::OnCreated() { UpdateText(false); }

void UIGeneralPowerIndicator::OnEnabled() {
    // Puts right what a PointOut that was cut short may have left: a visible arrow or an enlarged
    // text.
    arrowImage->SetActive(false);
    text->Object().SetLocalScale(1);
    BalanceController::BalanceUpdated.Add(this, &UIGeneralPowerIndicator::UpdateText);
}

void UIGeneralPowerIndicator::OnDisabled() {
    BalanceController::BalanceUpdated.RemoveEvery(this, &UIGeneralPowerIndicator::UpdateText);
}

void UIGeneralPowerIndicator::UpdateText(bool highlight) {
    pointing.Stop();
    if (highlight) pointing = StartRoutine(PointOut());
    else text->SetText(LocalizedNumberFormatter::Format(BalanceController::CurrentGeneralPower()));
}

Routine UIGeneralPowerIndicator::PointOut() {
    arrowImage->SetActive(true);
    co_await Seconds(PointDelay);
    // Read after the wait, so the arrow stands beside the old number for half a second and the
    // newest one then replaces it.
    text->SetText(LocalizedNumberFormatter::Format(BalanceController::CurrentGeneralPower()));
    // The half sine takes the scale from 1 to 1.3 and back to 1, so nothing has to be reset
    // afterwards.
    co_await Motion::Play(PushSeconds,
                          [this](float part) { text->Object().SetLocalScale(1 + PushHeight * std::sin(Pi * part)); });
    arrowImage->SetActive(false);
}

void UIGeneralPowerIndicator::Show() {
    // Stops a running FadeOut too, which would otherwise switch the object off at its end.
    ShowImmediately();
    fade = StartRoutine(Motion::Play(FadeSeconds, [this](float part) { canvasGroup->SetAlpha(part); }));
}

void UIGeneralPowerIndicator::ShowImmediately() {
    fade.Stop();
    Object().SetActive(true);
    // Updates aren't heard while the indicator is disabled, so the number is brought up to date
    // here.
    UpdateText(false);
    canvasGroup->SetAlpha(1);
}

void UIGeneralPowerIndicator::Hide() {
    fade.Stop();
    fade = StartRoutine(FadeOut());
}

Routine UIGeneralPowerIndicator::FadeOut() {
    co_await Motion::Play(FadeSeconds, [this](float part) { canvasGroup->SetAlpha(1 - part); });
    Object().SetActive(false);
}

}
