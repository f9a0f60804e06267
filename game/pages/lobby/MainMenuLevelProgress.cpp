/*
 * Turns the display state of the lobby into the world picture, stage text, level marks and either
 * the boss strip or the recommended power. RefreshDisplay passes the indices on to the smaller
 * refresh methods, each of which has a fallback or a hidden state for absent data. Apart from
 * that, two endless routines move the glow and the boss icon from the moment the object is
 * enabled.
 */
#include "game/pages/lobby/MainMenuLevelProgress.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/widgets/RecommendedPower.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/tower/UISpoilsOfWarPanel.h"
#include "game/rules/campaign/LevelsDatabase.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/world/level/GameSettings.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuLevelProgress)

void MainMenuLevelProgress::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    tipsBtn->Clicked.Add(this, &MainMenuLevelProgress::OnSpoilsTipsClicked);
}

void MainMenuLevelProgress::OnEnabled() {
    // Neither routine ever returns, so starting one twice on a live object would let two loops
    // fight over the same node.
    StartRoutine(SweepGlow());
    StartRoutine(PulseBossIcon());
}

void MainMenuLevelProgress::RefreshDisplay(const MainMenuDisplayState& state, bool) {
    RefreshWorld(state.WorldIndex);
    // Worlds that are played several times tell the round.
    roundText->SetText(
        state.ShowMainCampaignLoopText && state.MainCampaignLoopTotal > 1
            ? LanguageTable::Format("ui_Text_Difficult", state.MainCampaignLoopCurrent, state.MainCampaignLoopTotal)
            : LanguageTable::Get("label_stage"));
    // Indices count from 0 and the text from 1: world 2 with level 0 reads "3-1".
    levelText->SetText(std::to_string(state.WorldIndex + 1) + "-" + std::to_string(state.LevelIndex + 1));
    RefreshLevelMarks(state.LevelIndex);
    bossPanel->SetActive(state.IsBossLevel);
    bossIcon->SetActive(state.IsBossLevel);
    RefreshPowerTips(state);
}

void MainMenuLevelProgress::RefreshWorld(int worldIndex) {
    const GameSettings& settings = *GameSettings::GetSettings();
    // A missing database and an unknown world both end as null, which gives the default picture
    // and an empty name.
    const WorldData* world = settings.LevelsDatabase() ? settings.LevelsDatabase()->GetWorld(worldIndex) : nullptr;
    mapIcon->SetSprite(world && world->PreviewSprite() ? world->PreviewSprite() : settings.DefaultWorldSprite());
    mapText->SetText(world ? LanguageTable::Get(world->MapNameTextId(), world->Name()) : "");
}

void MainMenuLevelProgress::RefreshLevelMarks(int levelIndex) {
    using enum LevelMark::State;
    // A negative index counts as 0, and larger ones wrap around the row, which must hold at least
    // one mark. With 10 marks, level index 12 makes the third mark current, the two before it
    // passed and the rest coming.
    auto current = static_cast<std::size_t>(std::max(levelIndex, 0)) % marks.size();
    for (std::size_t i = 0; i < marks.size(); ++i)
        marks[i]->Show(i < current ? Passed : i == current ? Current : Coming);
}

void MainMenuLevelProgress::RefreshPowerTips(const MainMenuDisplayState& state) {
    const auto* row = LevelStatsTable::Get(state.WorldIndex, state.LevelIndex);
    // A level without a row counts as 0, and 0 hides the power hint just as a boss level does.
    int recommended = row ? row->Power : 0;
    power->SetActive(!state.IsBossLevel && recommended > 0);
    RecommendedPower::Show(*powerTips, recommended);
}

void MainMenuLevelProgress::OnSpoilsTipsClicked() { UISpoilsOfWarPanel::ShowForMainMenuCurrentLevel(); }

// ---- the boss strip ----

Routine MainMenuLevelProgress::SweepGlow() {
    struct Run {
        float seconds, rest;
    };
    // Two sweeps close together and then a long rest: one round takes 0.5 + 0.15 + 0.6 + 2.8 =
    // 4.05 seconds.
    constexpr Run Runs[] = {{0.5f, 0.15f}, {0.6f, 2.8f}};
    // Half of both widths together is the distance at which the glow, centred in its parent, is
    // just outside the edge. With widths 400 and 100 it runs from 250 to -250. It is measured
    // once, so a later change of size is not followed.
    float way = (glow->Parent()->Width() + glow->Width()) / 2;
    while (true)
        for (const Run& run : Runs) {
            co_await Motion::Play(run.seconds, [=, this](float part) {
                glow->SetAnchoredPosition({Lerp(way, -way, Motion::Smooth(part)), 0});
            });
            co_await Seconds(run.rest);
        }
}

Routine MainMenuLevelProgress::PulseBossIcon() {
    constexpr float PulseSeconds = 0.8f;
    while (true)
        co_await Motion::Play(PulseSeconds, [this](float part) {
            // The scale goes from 0.9 to 1.15 at half time and back to 0.9, so the rounds join
            // without a jump.
            float scale = 0.9f + 0.25f * std::sin(Pi * part);
            bossIcon->SetLocalScale({scale, scale, 1});
        });
}

}
