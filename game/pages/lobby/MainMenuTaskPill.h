#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/rules/progression/MainTaskService.h"

namespace Tolvane {

using namespace Engine;

// The present task of the player in the lobby. When it is done, a tap takes the reward: the pill is stamped, rolls in
// and comes back with the next task.
class MainMenuTaskPill : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState&, bool) override { Refresh(); }
    void OnMenuShown() override { PlayIntro(); }
    void OnMainTabOpened() override { PlayIntro(); }
    void OnEnabled() override;
    bool IsDone() const { return doneBackground->Object().IsActiveSelf(); }  // also while its reward is taken

private:
    void OnTaskButtonClicked();
    void Refresh();
    void Show(const MainTaskRuntimeState& state);
    void ShowRewards(const std::vector<MainTaskRewardState>& shown);

    // Only one at a time; the pill does not follow the task meanwhile.
    void PlayIntro();
    Routine GrowIn();
    Routine GoOnToNextTask(MainTaskRuntimeState before);
    Routine BounceFromClick();

    void FillGap(bool isGap);
    void LowerWorld(float way);

    void ShowWhole();
    void ShowRolledUp();
    void ShowWidth(float part);  // from the left edge
    void SetScale(float scale) { pill->SetLocalScale({scale, scale, 1}); }

    Ref<SceneObject> pill;
    Ref<Button> button;
    Ref<RectTransform> background, doneBackground;
    Ref<CanvasGroup> content, stamp;
    Ref<Label> nameText, conditionText;
    Ref<RectTransform> rewards;
    std::vector<Ref<RectTransform>> world;  // what lies above; it comes down when there are no more tasks
    float wholeWidth = 0, loweredBy = 0;
    RoutineHandle changing, clickBounce, lowering;
    BOOST_DESCRIBE_CLASS(MainMenuTaskPill, (MainMenuArea), (), (), (world))
};

}
