#pragma once

#include "game/interface/framework/UICurrencyView.h"
#include "game/pages/lobby/FlyingStar.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/pages/lobby/MainMenuSettings.h"

namespace Tolvane {

using namespace Engine;

// Level, currencies and power at the upper edge of the lobby, and the way to the settings. Experience that was gained
// since the last show flies into its bar.
class MainMenuTopBar : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState& state, bool isAnimated) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RefreshPower();
    void ShowExperience(const MainMenuDisplayState& state, bool isAnimated);
    Routine GainExperience(int from, int to, int span);
    void LaunchStar(int number);
    Routine BounceStarIcon();

    Ref<UICurrencyView> currencies;
    Ref<Label> powerText;
    Ref<Button> settingsButton;
    Ref<MainMenuSettings> settings;
    Ref<SceneObject> starTemplate;
    Ref<SceneObject> starLayer;  // covers the page

    RoutineHandle gaining;
    int starsInTheAir = 0;
    BOOST_DESCRIBE_CLASS(MainMenuTopBar, (MainMenuArea), (), (),
                         (currencies, powerText, settingsButton, settings, starTemplate, starLayer))
};

}
