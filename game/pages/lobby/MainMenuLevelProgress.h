#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

// Where the player stands: the picture and name of the world, the marks of its levels, and what waits in the next one:
// a boss, or enemies that ask for some power.
class MainMenuLevelProgress : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState& state, bool isAnimated) override;

    void OnEnabled() override;

private:
    void RefreshWorld(int worldIndex);
    void RefreshLevelFills(int levelIndex);
    void RefreshPowerTips(const MainMenuDisplayState& state);
    void OnSpoilsTipsClicked();
    Engine::Routine SweepGlow();
    Engine::Routine PulseBossIcon();

    Engine::Ref<Engine::Image> mapIcon;
    Engine::Ref<Engine::Label> mapText, roundText, levelText, powerTips;
    std::vector<Engine::Ref<Engine::Image>> fills;  // one for each level of a world, with its number below
    Engine::Ref<Engine::Sprite> passedSprite, currentSprite, comingSprite;
    Engine::Ref<Engine::SceneObject> power, bossPanel, bossIcon;
    Engine::Ref<Engine::RectTransform> glow;
    Engine::Ref<Engine::Button> tipsBtn;
    BOOST_DESCRIBE_CLASS(MainMenuLevelProgress, (MainMenuArea), (), (),
                         (mapIcon, mapText, roundText, levelText, powerTips, fills, passedSprite, currentSprite,
                          comingSprite, power, bossPanel, bossIcon, glow, tipsBtn))
};

}
