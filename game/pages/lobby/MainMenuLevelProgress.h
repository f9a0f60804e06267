#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/LevelMark.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// Where the player stands: the picture and name of the world, the marks of its levels, and what waits in the next one:
// a boss, or enemies that ask for some power.
class MainMenuLevelProgress : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState& state, bool isAnimated) override;

    void OnEnabled() override;

private:
    void RefreshWorld(int worldIndex);
    void RefreshLevelMarks(int levelIndex);
    void RefreshPowerTips(const MainMenuDisplayState& state);
    void OnSpoilsTipsClicked();
    Routine SweepGlow();
    Routine PulseBossIcon();

    Ref<Image> mapIcon;
    Ref<Label> mapText, roundText, levelText, powerTips;
    std::vector<Ref<LevelMark>> marks;  // one for each level of a world
    Ref<SceneObject> power, bossPanel, bossIcon;
    Ref<RectTransform> glow;
    Ref<Button> tipsBtn;
    BOOST_DESCRIBE_CLASS(MainMenuLevelProgress, (MainMenuArea), (), (),
                         (mapIcon, mapText, roundText, levelText, powerTips, marks, power, bossPanel, bossIcon, glow,
                          tipsBtn))
};

}
