#pragma once

#include <optional>

#include "game/interface/framework/UIPage.h"
#include "game/pages/lobby/MainMenuFlowService.h"

namespace Tolvane {

// A page behind one of the lobby's tabs. As soon as one lies in the scene its tab opens it; until then the tab says
// that it is still to come. It slides when the player changes tabs, and is simply there or gone otherwise.
class MainMenuTabPage : public UIPage {
public:
    virtual MainMenuTab Tab() const = 0;
    // For the next time it is shown or hidden: the side it comes from or leaves to, -1 left, 1 right. The way takes
    // UIMainMenu::SlideSeconds.
    virtual void PrepareShowFromSide(int side) { showSide = side; }
    virtual void PrepareHideToSide(int side) { hideSide = side; }
    // The player came through the tab, and the way here is over.
    virtual void OnTabOpened() {}

protected:
    // The last thing that PlayShowAnimation and PlayHideAnimation do.
    void Arrive();
    void Leave();

private:
    void Settle(bool isVisible);
    Engine::Routine Slide(bool isArriving, int side);
    Engine::RectTransform& Rect() const { return *GetComponent<Engine::RectTransform>(); }

    int showSide = 0, hideSide = 0;  // 0: at once
    std::optional<Engine::Vector2> restingPlace;
    Engine::RoutineHandle slide;
    BOOST_DESCRIBE_CLASS(MainMenuTabPage, (UIPage), (), (), ())
};

}
