/*
 * Tells the player in a bubble that a new round has begun, or that the story is won. OnFrame waits
 * for the pending flag in the save and a free lobby, then starts Tell, which shows the bubble,
 * clears the flag after the reading time and fades out.
 */
#include "game/pages/lobby/MainMenuNews.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuNews)

namespace {

// No wider than it needs for its lines, so that no word stands alone on the last one.
void Narrow(RectTransform& frame, Label& text) {
    constexpr float Widest = 800, Step = 20;
    frame.SetWidth(Widest);
    // The height at the widest frame stands for the smallest number of lines. If the text keeps it
    // down to 640 but grows at 620, the loop stops at 620 and the step added afterwards restores
    // 640. A text that never grows stops at 400 and ends at 420.
    float height = text.PreferredHeight();
    while (text.PreferredHeight() == height && frame.Width() > Widest / 2) frame.SetWidth(frame.Width() - Step);
    frame.SetWidth(frame.Width() + Step);
}

}

void MainMenuNews::OnFrame() {
    // The flag stays set while the bubble is being read, so only the handle keeps a second telling
    // from starting in the next frame.
    if (LevelSave::Get().PendingNewRoundNews && Menu().IsFree() && !telling.IsRunning()) telling = StartRoutine(Tell());
}

Routine MainMenuNews::Tell() {
    constexpr float PopSeconds = 0.3f, ReadSeconds = 2.5f, RestSeconds = 3.5f, FadeSeconds = 0.3f;
    // A loop count of 0 gives round 1 and the text of the won story; a count of 1 announces round
    // 2.
    int round = LevelSave::Get().MainCampaignLoopCount + 1;
    text->SetText(round > 1 ? LanguageTable::Format("label_next_round", round) : LanguageTable::Get("label_story_won"));
    bubble->Object().SetActive(true);
    // The text must be set before this, because the width is found by measuring it.
    Narrow(*RectTransform::Of(bubble->Object()), *text);
    co_await Motion::PlayUnscaled(PopSeconds, [this](float part) {
        bubble->SetAlpha(Motion::EaseOut(part));
        bubble->Object().SetLocalScale(Lerp(0.5f, 1, Motion::EaseOutBack(part)));
    });
    // Whoever goes on before he can have read it is told again.
    co_await UnscaledSeconds(ReadSeconds);
    LevelSave::Get().PendingNewRoundNews = false;
    SaveController::MarkAsSaveIsRequired();
    co_await UnscaledSeconds(RestSeconds);
    co_await Motion::PlayUnscaled(FadeSeconds, [this](float part) { bubble->SetAlpha(1 - part); });
    bubble->Object().SetActive(false);
}

}
