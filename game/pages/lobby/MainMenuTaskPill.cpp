/*
 * Shows the current task with its progress and rewards, and plays the change to the next one after
 * a claim. Refresh copies the state of MainTaskService into the parts, but not while a routine
 * runs in changing. GrowIn and GoOnToNextTask share that handle as a lock; each clears it at its
 * end and refreshes to catch up. Init must run first, as it finds the parts by name and measures
 * the full width.
 */
#include "game/pages/lobby/MainMenuTaskPill.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuTaskPill)

void MainMenuTaskPill::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    PageParts parts(*this);
    pill = parts.Object("Pill");
    button = parts.Get<Button>("Pill");
    background = parts.Get<RectTransform>("TaskBG");
    doneBackground = parts.Get<RectTransform>("TaskComplete");
    content = parts.Get<CanvasGroup>("Content");
    stamp = parts.Get<CanvasGroup>("Complete");
    nameText = parts.Get<Label>("TaskText");
    conditionText = parts.Get<Label>("ConditionText");
    rewards = parts.Get<RectTransform>("Rewards");
    // Must be measured while the pill is still whole: ShowWidth multiplies this value, and one
    // read from a rolled-up pill would be 0 for good.
    wholeWidth = background->Width();
    button->Clicked.Add(this, &MainMenuTaskPill::OnTaskButtonClicked);
    MainTaskService::StateChanged.Add(this, &MainMenuTaskPill::Refresh);
}

// Whatever moved when the lobby was left has ended somewhere. It grows in once the lobby stands still.
void MainMenuTaskPill::OnEnabled() {
    // The parts are empty until Init has run, and enabling may come earlier.
    if (!pill) return;
    Refresh();
    ShowRolledUp();
}

void MainMenuTaskPill::Refresh() {
    if (!changing.IsRunning()) Show(MainTaskService::CurrentState());
}

void MainMenuTaskPill::Show(const MainTaskRuntimeState& state) {
    FillGap(!state.HasTask);
    pill->SetActive(state.HasTask);
    button->SetInteractable(state.CanClaim);
    doneBackground->Object().SetActive(state.CanClaim);
    nameText->SetText(state.TaskName);
    // A condition that only repeats the name is left out, as is progress on a task that is already
    // done.
    bool hasProgress = !state.CanClaim && state.ConditionText != state.TaskName;
    conditionText->SetText(hasProgress ? state.ConditionText : "");
    ShowRewards(state.Rewards);
}

// The name has the room that they leave.
void MainMenuTaskPill::ShowRewards(const std::vector<MainTaskRewardState>& shown) {
    RepeatedChild::Show(rewards->Object(), static_cast<int>(shown.size()));
    for (int i = 0; i < static_cast<int>(shown.size()); ++i) {
        PageParts reward(rewards->Object().Child(i));
        const MainTaskRewardState& state = shown[static_cast<std::size_t>(i)];
        reward.Get<Image>("diamondicon")->SetSprite(state.RewardIcon.Get());
        reward.Get<Label>("CountText")->SetText(LanguageTable::Format("ui-count-times", state.RewardCountText));
    }
    constexpr float Gap = 12;
    // The name's width below is taken from where the rewards lie, so they must be in their new
    // places now.
    Layout::LayOutNow(*rewards);
    const RectTransform& row = *RectTransform::Of(*rewards->Object().Parent());
    RectTransform& name = *RectTransform::Of(nameText->Object());
    // Both edges are measured in the space of the parent row. With the rewards beginning at 300
    // and the name at 40, the name gets 300 - 40 - 12 = 248.
    name.SetWidth(row.BoundsOf(*rewards).x - row.BoundsOf(name).x - Gap);
}

// ---- claiming ----

void MainMenuTaskPill::OnTaskButtonClicked() {
    if (changing.IsRunning()) return;
    clickBounce.Stop();
    // The bounce starts before the claim because FillGap takes a running bounce as the sign of a
    // tap, and a state change during the claim can reach it through Refresh.
    clickBounce = StartRoutine(BounceFromClick());
    // Both copies are taken before the claim, which may already put the next task in place. The
    // flight needs the old rewards and the stamp the old task.
    MainTaskRuntimeState before = MainTaskService::CurrentState();
    std::vector<MainTaskRewardDefinition> claimed = MainTaskService::GetCurrentRewardDefinitionsSnapshot();
    // The guard stands before the claim, so when it refuses, the reward stays to be taken.
    if (!InventoryCapacityGuard::CheckWeaponsTabOrPrompt() || !MainTaskService::TryClaimCurrentReward()) return;
    AudioController::PlaySound(AudioController::AudioClips().groundItemPickUp);
    if (auto* fly = Menu().Area<MainMenuRewardFly>()) fly->PlayTaskRewardFlyAnimation(std::move(claimed), *rewards);
    if (MainTaskService::CurrentState().TaskId != before.TaskId)
        changing = StartRoutine(GoOnToNextTask(std::move(before)));
}

Routine MainMenuTaskPill::GoOnToNextTask(MainTaskRuntimeState before) {
    clickBounce.Stop();
    // The bounce may have been stopped at any size; this brings the scale back to 1.
    ShowWhole();
    // The next task may already have been drawn through StateChanged, so the finished one is put
    // back for the stamp to fall on.
    Show(before);
    // Show switches the button on for a task that can be claimed, so switching it off has to
    // follow. The same holds after the second Show below.
    button->SetInteractable(false);

    stamp->Object().SetActive(true);
    co_await Motion::PlayUnscaled(0.1f, [this](float part) {
        float eased = Motion::EaseOut(part);
        stamp->SetAlpha(eased);
        stamp->Object().SetLocalScale(Lerp(3, 1, eased));
    });
    co_await Motion::PlayUnscaled(0.22f, [this](float part) {
        // The content fades ahead of the shrinking pill. At part 0.42, about 0.09 seconds in, it
        // is gone, while the width is only (0.42 - 0.08) / 0.92 = 0.37 of its way, before
        // smoothing.
        ShowWidth(1 - Motion::Smooth(Clamp01((part - 0.08f) / 0.92f)));
        content->SetAlpha(1 - Motion::Smooth(Clamp01(part / 0.42f)));
    });
    co_await UnscaledSeconds(0.5f);
    co_await Motion::PlayUnscaled(0.18f, [this](float part) { stamp->SetAlpha(1 - Motion::Smooth(part)); });
    stamp->Object().SetActive(false);

    Show(MainTaskService::CurrentState());
    button->SetInteractable(false);
    co_await Motion::PlayUnscaled(0.24f, [this](float part) {
        ShowWidth(Motion::EaseOut(part));
        content->SetAlpha(Motion::EaseOut(part));
    });
    // Cleared before the refresh, which would otherwise do nothing because this routine still
    // counts as running.
    changing = {};
    Refresh();
}

Routine MainMenuTaskPill::BounceFromClick() {
    co_await Motion::PlayUnscaled(0.08f, [this](float part) { SetScale(Lerp(1, 0.94f, Motion::Smooth(part))); });
    co_await Motion::PlayUnscaled(0.14f, [this](float part) { SetScale(Lerp(0.94f, 1.03f, Motion::EaseOut(part))); });
    co_await Motion::PlayUnscaled(0.1f, [this](float part) { SetScale(Lerp(1.03f, 1, Motion::Smooth(part))); });
}

// ---- growing in ----

void MainMenuTaskPill::PlayIntro() {
    if (!Object().IsActive()) return;
    if (!MainTaskService::CurrentState().HasTask) return ShowWhole();
    // A change of task may be cut short here. GrowIn draws the current state anew and hides the
    // stamp, so nothing of it remains.
    changing.Stop();
    changing = StartRoutine(GrowIn());
}

Routine MainMenuTaskPill::GrowIn() {
    Show(MainTaskService::CurrentState());
    button->SetInteractable(false);
    ShowRolledUp();
    // The page's first frame may be a long one.
    co_await NextFrame();
    co_await Motion::PlayUnscaled(0.26f, [this](float part) { ShowWidth(Motion::EaseOut(part)); });
    co_await Motion::PlayUnscaled(0.12f, [this](float part) { content->SetAlpha(Motion::Smooth(part)); });
    changing = {};
    Refresh();
}

// Lowers what lies above by 70 when there is no task and lifts it back when there is one. It
// slides only after a tap; otherwise it is moved at once.
void MainMenuTaskPill::FillGap(bool isGap) {
    constexpr float Way = 70;
    float from = loweredBy, to = isGap ? Way : 0;
    // GoOnToNextTask shows the old task once more and so asks for no gap while the slide may be
    // under way; the slide is left to finish.
    if (from == to || lowering.IsRunning()) return;
    bool isSeen = clickBounce.IsRunning();  // the last reward has just been taken
    if (!isSeen) return LowerWorld(to);
    lowering = StartRoutine(
        Motion::PlayUnscaled(0.3f, [=, this](float part) { LowerWorld(Lerp(from, to, Motion::Smooth(part))); }));
}

void MainMenuTaskPill::LowerWorld(float way) {
    // Moved by the difference, so no resting places need to be stored. Going from 20 to 70 shifts
    // each one down by 50; loweredBy must therefore always tell how far they are down already.
    for (const Ref<RectTransform>& rect : world)
        rect->SetAnchoredPosition(rect->AnchoredPosition() + Vector2{0, loweredBy - way});
    loweredBy = way;
}

void MainMenuTaskPill::ShowWhole() {
    ShowWidth(1);
    SetScale(1);
    content->SetAlpha(1);
    stamp->Object().SetActive(false);
}

void MainMenuTaskPill::ShowRolledUp() {
    // Takes care of scale and stamp; width and alpha are then set to 0 over it.
    ShowWhole();
    ShowWidth(0);
    content->SetAlpha(0);
}

void MainMenuTaskPill::ShowWidth(float part) {
    background->SetWidth(wholeWidth * part);
    doneBackground->SetWidth(wholeWidth * part);
}

}
