#pragma once

#include "game/interface/framework/UIPage.h"
#include "game/pages/lobby/MainMenuFlowService.h"

namespace Tolvane {

// A page behind one of the lobby's tabs. As soon as one lies in the scene its tab opens it; until then the tab says
// that it is still to come.
class MainMenuTabPage : public UIPage {
public:
    virtual MainMenuTab Tab() const = 0;
    // Told just before it is shown or hidden: the side it comes from or leaves to, -1 left, 1 right. The way takes
    // UIMainMenu::SlideSeconds.
    virtual void PrepareShowFromSide(int side) = 0;
    virtual void PrepareHideToSide(int side) = 0;

private:
    BOOST_DESCRIBE_CLASS(MainMenuTabPage, (UIPage), (), (), ())
};

}
