#pragma once

#include "game/interface/framework/UICurrencyView.h"
#include "game/pages/lobby/FlyingStar.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/pages/lobby/MainMenuSettings.h"

namespace Tolvane {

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
    Engine::Routine GainExperience(int from, int to, int span);
    void LaunchStar(int number);
    Engine::Routine BounceStarIcon();

    Engine::Ref<UICurrencyView> currencies;
    Engine::Ref<Engine::Label> powerText;
    Engine::Ref<Engine::Button> settingsButton;
    Engine::Ref<MainMenuSettings> settings;
    Engine::Ref<Engine::SceneObject> starTemplate;
    Engine::Ref<Engine::SceneObject> starLayer;  // covers the page

    Engine::RoutineHandle gaining;
    int starsInTheAir = 0;
    BOOST_DESCRIBE_CLASS(MainMenuTopBar, (MainMenuArea), (), (),
                         (currencies, powerText, settingsButton, settings, starTemplate, starLayer))
};

}
