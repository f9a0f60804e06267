#pragma once

#include "game/interface/bubbles/ITutorial.h"
#include "game/interface/bubbles/TutorialController.h"

namespace Tolvane {

using namespace Engine;

// A lesson that lies in the scene. TutorialController::GetTutorial finds it while it is switched on.
class BaseTutorial : public Component, public ITutorial {
public:
    bool IsInitialised() const override { return isInitialised; }
    void OnEnabled() override { TutorialController::RegisterTutorial(this); }
    void OnDisabled() override { TutorialController::RemoveTutorial(this); }

protected:
    bool isInitialised = false;
    BOOST_DESCRIBE_CLASS(BaseTutorial, (Component), (), (), ())
};

}
