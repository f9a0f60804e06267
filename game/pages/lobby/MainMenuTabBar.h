#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/Button.h"
#include "game/pages/start/MainMenuFlowService.h"

namespace Tolvane {

using namespace Engine;

// The tabs at the lower edge of the lobby. The open one stands out of the bar on a ground of its own.
class MainMenuTabBar : public Component {
public:
    void Init();
    Event<MainMenuTab> Pressed;

    void Open(MainMenuTab tab);  // it springs up
    void OpenAtOnce(MainMenuTab tab);

    RectTransform& Icon(MainMenuTab tab) const;
    void SetTabEnabled(MainMenuTab tab, bool isEnabled);

    void OnDisabled() override;

private:
    struct Stand {
        Vector2 position;
        float scale;
    };
    void MoveGroundTo(MainMenuTab tab);
    RectTransform& TabRect(MainMenuTab tab) const { return *tabs.at(static_cast<std::size_t>(tab)); }
    Stand ClosedStand(MainMenuTab tab) const { return {closedPositions.at(static_cast<std::size_t>(tab)), 1}; }
    Stand OpenStand(MainMenuTab tab) const;
    void Place(MainMenuTab tab, Stand stand);

    std::vector<Ref<RectTransform>> tabs;  // in the order of MainMenuTab, each with an "Icon"
    Ref<RectTransform> selectBG;
    std::vector<Vector2> closedPositions;
    MainMenuTab openTab = MainMenuTab::Main;
    RoutineHandle jelly;
    BOOST_DESCRIBE_CLASS(MainMenuTabBar, (Component), (), (), (tabs, selectBG))
};

}
