#pragma once

#include "game/interface/framework/SlidingPage.h"
#include "game/pages/start/MainMenuFlowService.h"

namespace Tolvane {

// A page behind one of the lobby's tabs. As soon as one lies in the scene its tab opens it; until then the tab says
// that it is still to come. It slides when the player changes tabs.
class MainMenuTabPage : public SlidingPage {
public:
    virtual MainMenuTab Tab() const = 0;
    // The player came through the tab, and the way here is over.
    virtual void OnTabOpened() {}
    BOOST_DESCRIBE_CLASS(MainMenuTabPage, (SlidingPage), (), (), ())
};

}
