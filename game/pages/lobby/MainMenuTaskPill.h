#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/rules/progression/MainTaskService.h"

namespace Tolvane {

// The present task of the player in the lobby. When it is done, a tap takes the reward: the pill is stamped, rolls in
// and comes back with the next task.
class MainMenuTaskPill : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState&, bool) override { Refresh(); }
    void OnMenuShown() override { PlayIntro(); }
    void OnMainTabOpened() override { PlayIntro(); }
    void OnEnabled() override;

private:
    void OnTaskButtonClicked();
    void Refresh();
    void Show(const MainTaskRuntimeState& state);

    // Only one at a time; the pill does not follow the task meanwhile.
    void PlayIntro();
    Engine::Routine GrowIn();
    Engine::Routine GoOnToNextTask(MainTaskRuntimeState before);
    Engine::Routine BounceFromClick();

    void ShowWhole();
    void ShowWidth(float part);  // from the left edge
    void SetScale(float scale) { pill->SetLocalScale({scale, scale, 1}); }

    Engine::Ref<Engine::SceneObject> pill;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::RectTransform> background, doneBackground;
    Engine::Ref<Engine::CanvasGroup> content, stamp;
    Engine::Ref<Engine::Label> nameText, conditionText, rewardCountText;
    Engine::Ref<Engine::Image> rewardIcon;
    float wholeWidth = 0;
    Engine::RoutineHandle changing, clickBounce;
    BOOST_DESCRIBE_CLASS(MainMenuTaskPill, (MainMenuArea), (), (), ())
};

}
