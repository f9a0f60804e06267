/*
 * Shows level, currencies and power, and plays experience gained since the last showing. A refresh
 * compares the new state with shown and either sets the bar at once or starts GainExperience.
 * There stars fly to the icon first, and the bar fills only when starsInTheAir, counted down by
 * each landing, has come to 0. Power also follows the inventory, but only while the bar is
 * enabled.
 */
#include "game/pages/lobby/MainMenuTopBar.h"

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/scene/ComponentType.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuTopBar)

namespace {

constexpr int StarCount = 5;
constexpr float StarBurstDistance = 200, StarDelay = 0.05f;
constexpr float FillSeconds = 0.6f, BounceSeconds = 0.2f;

// What the player saw last. It outlives the lobby, which is built anew after every run.
struct ShownExperience {
    int level = 0;  // 0: nothing yet
    int experience = 0;
} shown;

// With level 0 the next refresh sets the bar without stars, so a loaded save is not taken for a
// gain over the one before.
void ForgetPlayer() { shown = {}; }

float ShareOf(int experience, int span) {
    // A span of 0 gives an empty bar instead of a division by zero.
    return span > 0 ? Clamp01(static_cast<float>(experience) / static_cast<float>(span)) : 0;
}

}

void MainMenuTopBar::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    settingsButton->Clicked.Add(settings.Get(), &MainMenuSettings::Open);
    SaveController::OnSaveLoaded.AddOnce(&ForgetPlayer);
}

void MainMenuTopBar::OnEnabled() {
    InventoryFlowRuntime::Model().ItemsChanged.Add(this, &MainMenuTopBar::RefreshPower);
    // Changes made while the bar was disabled were not heard, so the power is read again.
    RefreshPower();
}

void MainMenuTopBar::OnDisabled() {
    InventoryFlowRuntime::Model().ItemsChanged.Remove(this, &MainMenuTopBar::RefreshPower);
}

void MainMenuTopBar::RefreshPower() {
    powerText->SetText(std::to_string(FightValueHelper::CalcCurrentPlayerFightPowerLong()));
}

void MainMenuTopBar::RefreshDisplay(const MainMenuDisplayState& state, bool isAnimated) {
    RefreshPower();
    currencies->SetLevel(state.Level);
    ShowExperience(state, isAnimated);
}

void MainMenuTopBar::ShowExperience(const MainMenuDisplayState& state, bool isAnimated) {
    ShownExperience before = shown;
    // Overwritten before anything plays, so a gain is shown once, even if its movement is cut
    // short.
    shown = {state.Level, state.Experience};
    bool isSame = before.level == shown.level && before.experience == shown.experience;
    // A repeated refresh with the same values must not stop the stars and set the bar to its end.
    if (isSame && gaining.IsRunning()) return;
    gaining.Stop();
    // Stars of a stopped gain go with it, so that they do not land later and count down for the
    // next one.
    for (SceneObject* star : starLayer->Children()) Destroy(star);
    // A first showing has nothing to compare with and is no gain. From level 3 with 80 to level 3
    // with 95 the bar runs from 80 to 95; to level 4 with 30 it runs from 0 to 30. Without a gain
    // it stands at the new value at once.
    bool isGain = isAnimated && IsActiveAndEnabled() && !isSame && before.level > 0;
    // After a level-up the bar begins anew.
    int from = !isGain ? state.Experience : before.level == state.Level ? before.experience : 0;
    currencies->SetExpFraction(from, state.NextLevelExperience);
    currencies->SetFillImmediate(from, state.NextLevelExperience);
    if (isGain) gaining = StartRoutine(GainExperience(from, state.Experience, state.NextLevelExperience));
}

Routine MainMenuTopBar::GainExperience(int from, int to, int span) {
    // The page's first frame may be a long one.
    co_await NextFrame();
    // Set in full before the first launch, so that no landing is counted against an unfinished
    // number.
    starsInTheAir = StarCount;
    for (int i = 0; i < StarCount; ++i) LaunchStar(i);
    co_await Until([this] { return starsInTheAir == 0; });
    co_await Seconds(0.1f);
    co_await Motion::Play(FillSeconds, [=, this](float part) {
        float eased = Motion::Smooth(part);
        float experience = Lerp(static_cast<float>(from), static_cast<float>(to), eased);
        // The number is rounded to whole points, while the fill below uses the exact share and so
        // glides even when few points are gained.
        currencies->SetExpFraction(static_cast<int>(std::nearbyint(experience)), span);
        currencies->ApplyFillRatio(Lerp(ShareOf(from, span), ShareOf(to, span), eased));
    });
}

// From the middle of the page in all directions, then to the icon beside the bar.
void MainMenuTopBar::LaunchStar(int number) {
    // The stars are 72 degrees apart, each up to 15 off its place, so neighbours keep at least 42
    // degrees between them. Number 2 flies somewhere between 129 and 159.
    float angle = (360.0f / StarCount * static_cast<float>(number) + Random::Range(-15.0f, 15.0f)) * DegreesToRadians;
    float distance = StarBurstDistance + Random::Range(-30.0f, 30.0f);
    // The icon belongs elsewhere in the scene; its centre is brought into the space of the layer
    // in which the stars are placed.
    Vector3 icon = starLayer->WorldToLocal(currencies->StarIcon()->Transform().WorldCenter());
    FlyingStar& star = *Clone(*starTemplate, starLayer.Get()).GetComponent<FlyingStar>();
    star.Fly({.start = {},
              .burst = Vector2{std::cos(angle), std::sin(angle)} * distance,
              .end = {icon.x, icon.y},
              .delay = StarDelay * static_cast<float>(number)},
             [this] {
                 --starsInTheAir;
                 StartRoutine(BounceStarIcon());
             });
}

Routine MainMenuTopBar::BounceStarIcon() {
    co_await Motion::Play(BounceSeconds, [this](float part) {
        // Swells to 1.3 halfway. The sine of a rounded Pi is not quite 0, so the end is set to
        // exactly 1. Bounces of two stars may overlap; each writes the whole scale and adds
        // nothing, so the last leaves it at 1.
        currencies->StarIcon()->Object().SetLocalScale(part == 1 ? 1 : 1 + 0.3f * std::sin(Pi * part));
    });
}

}
