/*
 * Shows level and experience, and moves the bar in two stages when experience is gained. A gain
 * sends stars through starsManager, and each hit moves the back bar a share of the way to the new
 * amount. When the last has landed, UpdateUI(false) runs the front bar after it, and that
 * animation ends in UpdateUI(true), which sets everything exactly. Until then displayedLevel keeps
 * the old level, which is how the other methods notice a new one.
 */
#include "game/interface/widgets/ExperienceUIController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ExperienceUIController)

namespace {

constexpr float FillDelay = 0.5f, FillSeconds = 0.3f, BackFillSeconds = 0.1f;

// Starts slowly and ends fast: halfway through the time it gives about 0.29.
float SineIn(float part) { return 1 - std::cos(part * Pi / 2); }

float TargetFill() {
    // Both are cast first, since whole numbers would divide to 0: 30 of 120 gives 0.25. The clamp
    // keeps the bar from overfilling.
    return Clamp01(static_cast<float>(ExperienceController::GetXpPointsForDisplay()) /
                   static_cast<float>(ExperienceController::GetXpSpanForDisplay()));
}

}

void ExperienceUIController::OnCreated() {
    // The pools must exist before the first gain can start a flight.
    starsManager->Init([this] { OnStarHitted(); });
    ExperienceController::ExperienceGained.Add(this, &ExperienceUIController::OnExperienceGained);
}

void ExperienceUIController::UpdateUI(bool instantly) {
    fill.Stop();
    if (!instantly) {
        fill = StartRoutine(RunFillAnimation());
        return;
    }
    backFill.Stop();
    expProgressFillImage->SetFillAmount(TargetFill());
    expProgressBackFillImage->SetFillAmount(TargetFill());
    expProgressBackFillImage->Object().SetActive(false);
    displayedLevel = ExperienceController::CurrentLevel();
    expLevelText->SetText(std::to_string(displayedLevel));
    ShowProgress(ExperienceController::GetXpPointsForDisplay());
}

void ExperienceUIController::ShowProgress(int experience) {
    displayedExpPoints = experience;
    expProgressText->SetText(
        LanguageTable::Format("ui-count-fraction", experience, ExperienceController::GetXpSpanForDisplay()));
}

Routine ExperienceUIController::RunFillAnimation() {
    co_await Seconds(FillDelay);
    // A new level begins with an empty bar.
    bool isNewLevel = displayedLevel != ExperienceController::CurrentLevel();
    float startFill = isNewLevel ? 0 : expProgressFillImage->FillAmount();
    int startPoints = isNewLevel ? 0 : displayedExpPoints, points = ExperienceController::GetXpPointsForDisplay();
    co_await Motion::Play(FillSeconds, [&](float part) {
        expProgressFillImage->SetFillAmount(Lerp(startFill, TargetFill(), SineIn(part)));
        // The cast drops fractions: from 10 to 30 points, halfway in time shows 10 + 5 = 15. The
        // closing UpdateUI(true) shows the exact number.
        ShowProgress(startPoints + static_cast<int>(static_cast<float>(points - startPoints) * SineIn(part)));
    });
    UpdateUI(true);
}

// ---- stars ----

void ExperienceUIController::OnExperienceGained(int amount) {
    // A hidden bar needs no flight, as OnEnabled shows the current values when it returns.
    if (!IsActiveAndEnabled()) return;
    hittedStarsAmount = 0;
    // The same limits as in the manager, so the last star's share comes to exactly 1.
    fixedStarsAmount = std::clamp(amount, 1, ExperienceStarsManager::MostStars);
    starsManager->PlayXpGainedAnimation(fixedStarsAmount, {0.5f, 0.5f}, [this] { UpdateUI(false); });
}

void ExperienceUIController::OnStarHitted() {
    ++hittedStarsAmount;
    float current = displayedLevel == ExperienceController::CurrentLevel() ? expProgressFillImage->FillAmount() : 0;
    float part = static_cast<float>(hittedStarsAmount) / static_cast<float>(fixedStarsAmount);
    expProgressBackFillImage->Object().SetActive(true);
    backFill.Stop();
    // The share is counted from the front bar, which stands still meanwhile: from 0.2 to 0.6 with
    // four stars, the second hit aims at 0.4.
    backFill = StartRoutine(MoveBackFill(Lerp(current, TargetFill(), part)));
}

Routine ExperienceUIController::MoveBackFill(float target) {
    // Starts from where the back bar is now, since a new hit may stop the last move halfway.
    float start = expProgressBackFillImage->FillAmount();
    co_await Motion::Play(BackFillSeconds, [&](float part) {
        expProgressBackFillImage->SetFillAmount(Lerp(start, target, SineIn(part)));
    });
}

}
